/** Writes the data tables where the client looks for them. `npx tsx tools/build/tables.ts` does so by itself. */
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { languageFile, mainFile, preloadFile } from '#tables/format/files';
import { skillTrees } from '#tables/game/skillTrees';
import { storyScenes } from '#tables/game/story';
import { english, main, preload } from '#tables/index';

const header = { version: 1, branch: 'main' };

export function writeTables(folder: string): void {
  write(join(folder, 'login/config/preload_config.bin'), preloadFile(header, preload));
  write(join(folder, 'login/config/lang_en.bin'), languageFile(header, english));
  // Traditional Chinese has no translations, so Simplified is shown. Without this file the game wouldn't start in it.
  write(join(folder, 'login/config/lang_TW.bin'), languageFile(header, []));
  write(join(folder, 'resources/config/config.bin'), mainFile(header, main));
  write(join(folder, 'resources/skills/data.json'), Buffer.from(JSON.stringify(skillTrees)));
  write(join(folder, 'resources/stories/data.json'), Buffer.from(JSON.stringify(storyScenes)));
}

/**
 * Writes a file if its content has changed. Others keep their modification time, so nothing is built again for them.
 */
function write(file: string, bytes: Uint8Array): void {
  if (existsSync(file) && readFileSync(file).equals(bytes)) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, bytes);
}

if (process.argv[1] === import.meta.filename) writeTables(join(import.meta.dirname, '../../build/tables'));
