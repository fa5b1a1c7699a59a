import { defineConfig, type Plugin } from 'vite';
import { pagePlugin } from './tools/build/page/pagePlugin.ts';
import { readSettings } from './tools/settings/settings.ts';

/** With all that they import: what shows the first picture … */
const inStart = /src\/start\.ts|\/SplashScreenView\.ts|\/splashScreenView\.ts|assets\/kit\//;
/** … and the game behind it, which comes while that is looked at: its stores, the login and the first screens. */
const inGame = new RegExp(
  [
    'src/Game\\.ts',
    'module/\\w+/view/(LoginView|LoginEmptyView|NoticeBoardPanel|PowerSavePanel|AnnouncementPanel)\\.ts',
    'module/(hangup/view/HangUpView|main/view/MainView)\\.ts',
    'assets/component/',
    'assets/(login|hangup|main|battle|battleSkillRes|powerSave)/prefabs/',
    'prefabs/common/announcementPanel\\.ts',
  ].join('|'),
);

/**
 * The drawing library's entry starts all that the library has, down to its own texts and loader. Without that, a build
 * holds what we use; `src/engine/render/parts.ts` starts it.
 */
const drawingParts: Plugin = {
  name: 'drawing-parts',
  apply: 'build',
  transform: {
    filter: { id: /pixi\.js\/lib\/index\.mjs$/ },
    handler: (code) => ({ code, moduleSideEffects: false }),
  },
};

const names = { keepNames: { class: true, function: false } };

export default defineConfig(({ mode }) => ({
  base: './',
  publicDir: false,
  plugins: [pagePlugin(), drawingParts],
  define: { __PROOFS__: JSON.stringify(readSettings()) },
  build: {
    outDir: 'dist',
    assetsDir: 'code',
    target: 'es2022',
    modulePreload: false,
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      // What is fetched by its name in one place may be there from the start for another.
      checks: { ineffectiveDynamicImport: false },
      input: ['index.html', ...(mode === 'development' ? [] : ['gallery.html'])],
      output: {
        // Screens, stores and cells are looked up by their class names. Nobody asks for a function's.
        keepNames: true,
        minify: mode === 'development' ? false : { mangle: names, compress: names },
        // Joined files would else start what they hold in another order than its imports say.
        strictExecutionOrder: true,
        chunkFileNames: ({ name }) => `code/${name.startsWith('shared') ? 'shared' : '[name]'}-[hash].js`,
        // Each screen is an entry of its own, so what they share would fall into hundreds of tiny files.
        codeSplitting: {
          groups: [
            { name: 'start', test: inStart, priority: 3 },
            { name: 'game', test: inGame, priority: 2 },
            // The first skeleton needs it, and nothing that other screens share.
            { name: 'spine', test: /@esotericsoftware|standin\/skeleton|readSkeleton/, priority: 1 },
            {
              name: 'shared',
              test: /node_modules|src\/|assets\//,
              minShareCount: 2,
              entriesAware: true,
              entriesAwareMergeThreshold: 100_000,
            },
          ],
        },
      },
    },
  },
}));
