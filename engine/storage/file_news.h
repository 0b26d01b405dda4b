#pragma once

#include <filesystem>
#include <string>
#include <vector>

// What goes wrong with the player's own files, told to him.
namespace Engine {

struct FileNews {
  // Whose file it is, in the player's words: "Statistics".
  std::string title;
  // What happened, and what he can do.
  std::string text;
};

// Also goes to the log, with the place of the file. Any thread may tell.
void TellPlayer(FileNews news, const std::filesystem::path& file);
// The same for advice that helps several files at once: the first of them tells it, until one of them is helped.
void AdvisePlayer(FileNews advice, const std::filesystem::path& file);
void WithdrawAdvice(const std::string& text);
// Since the last call, for whoever shows it.
std::vector<FileNews> TakeFileNews();

// For a file that is lost to the game: what he can do.
std::string PutBack(const std::filesystem::path& file);

// Keeps a copy of a damaged file beside it and answers its path; the file itself may be gone then. Empty when the disk
// refuses.
std::filesystem::path KeepAside(const std::filesystem::path& file);

}  // namespace Engine
