/** Files and folders that the site is built from. When one of them has changed, `npm start` builds the site anew. */
export const siteSources: readonly string[] = [
  'src',
  'assets',
  'tables',
  // Texts and numbers of these files are part of the tables.
  'server/ErrorCode.ts',
  'server/game/activities',
  'server/game/chat/lines.ts',
  'server/game/guild/lines.ts',
  'server/game/guild/names.ts',
  'server/game/guild/samples.ts',
  'tools/art',
  'tools/build',
  'index.html',
  'gallery.html',
  'vite.config.ts',
  'package-lock.json',
];
