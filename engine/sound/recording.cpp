/*
 * Decodes a whole Ogg Vorbis file into 16-bit samples in memory, after checking that its channels
 * and rate are those the mixer's voices expect.
 */
#include "engine/sound/recording.h"

#include <vorbis/vorbisfile.h>

#include <stdexcept>

#include "engine/sound/recipe.h"
#include "engine/storage/text_file.h"

namespace Engine {

std::vector<int16_t> ReadRecording(const std::filesystem::path& file) {
  OggVorbis_File opened;
  if (ov_fopen(file.string().c_str(), &opened)) {
    DemandText(file);
    throw std::runtime_error("not a recording in Ogg Vorbis");
  }
  // Set up only once opening has succeeded; from here on the file is closed on each way out,
  // exceptions included.
  const std::unique_ptr<OggVorbis_File, decltype(&ov_clear)> closing(&opened, ov_clear);
  const vorbis_info& format = *ov_info(&opened, -1);
  if (format.channels != 2 || format.rate != SampleRate)
    throw std::runtime_error(fmt::format("recordings have two channels at {} Hz", SampleRate));

  // The total counts samples per channel and is negative on an error, which gives an empty
  // recording here.
  std::vector<int16_t> samples(2 * std::max<ogg_int64_t>(ov_pcm_total(&opened, -1), 0));
  auto* bytes = reinterpret_cast<char*>(samples.data());
  const size_t size = samples.size() * sizeof(int16_t);
  for (size_t done = 0; done < size;) {
    // One call may return fewer bytes than asked for, hence the loop. Zero means the file ended
    // before its announced length.
    const long read =
        ov_read(&opened, bytes + done, static_cast<int>(std::min<size_t>(size - done, 1 << 16)), 0, 2, 1, nullptr);
    if (read <= 0) throw std::runtime_error("the recording is damaged");
    done += read;
  }
  return samples;
}

}  // namespace Engine
