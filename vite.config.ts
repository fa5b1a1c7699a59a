import { defineConfig, type Plugin } from 'vite';
import { pagePlugin } from './tools/build/page/pagePlugin.ts';
import { readSettings } from './tools/settings/settings.ts';

/** Modules that show the first picture. They are bundled with everything that they import. */
const startModules = /src\/start\.ts|\/SplashScreenView\.ts|\/splashScreenView\.ts|assets\/kit\//;
/** Modules that load while the first picture shows: the stores, the login and the first screens. */
const gameModules = new RegExp(
  [
    'src/Game\\.ts',
    'module/\\w+/view/(LoginView|LoginEmptyView|NoticeBoardPanel|PowerSavePanel|AnnouncementPanel)\\.ts',
    'module/(hangup/view/HangUpView|main/view/MainView)\\.ts',
    // The first story's dialogue. In a shared file, it would load the code that all other screens share.
    'module/story/component/',
    'assets/component/',
    'assets/(login|hangup|main|battle|battleSkillRes|powerSave)/prefabs/',
    'prefabs/common/announcementPanel\\.ts',
  ].join('|'),
);

/**
 * The entry of the drawing library registers all parts of the library. Its side effects are dropped, so the build holds
 * only the parts that the game uses, which `src/engine/render/parts.ts` registers.
 */
const drawingParts: Plugin = {
  name: 'drawing-parts',
  apply: 'build',
  transform: {
    filter: { id: /pixi\.js\/lib\/index\.mjs$/ },
    handler: (code) => ({ code, moduleSideEffects: false }),
  },
};

const keptNames = { keepNames: { class: true, function: false } };

export default defineConfig(({ mode }) => ({
  base: './',
  publicDir: false,
  plugins: [pagePlugin(), drawingParts],
  define: { __PROOFS__: JSON.stringify(readSettings()) },
  build: {
    outDir: 'dist',
    assetsDir: 'code',
    // Browsers of 2021 and 2022, as older phones and other apps keep them. `olderBrowsers.ts` adds what they lack.
    target: ['chrome92', 'safari15.4', 'firefox93'],
    modulePreload: false,
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      // A module may be imported dynamically in one place and statically in another.
      checks: { ineffectiveDynamicImport: false },
      input: ['index.html', ...(mode === 'development' ? [] : ['gallery.html'])],
      output: {
        // Screens, stores and cells are looked up by their class names. The names of functions aren't needed.
        keepNames: true,
        minify: mode === 'development' ? false : { mangle: keptNames, compress: keptNames },
        // Otherwise modules that are joined in one file could run in another order than their imports say.
        strictExecutionOrder: true,
        chunkFileNames: ({ name }) => `code/${name.startsWith('shared') ? 'shared' : '[name]'}-[hash].js`,
        // Each screen is an entry of its own, so shared code would be split into hundreds of tiny files.
        codeSplitting: {
          groups: [
            { name: 'start', test: startModules, priority: 3 },
            { name: 'game', test: gameModules, priority: 2 },
            // Loaded with the first skeleton. Other screens don't need it.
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
