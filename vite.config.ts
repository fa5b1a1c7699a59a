import { defineConfig } from 'vite';
import { pagePlugin } from './tools/build/page/pagePlugin.ts';
import { readSettings } from './tools/settings/settings.ts';

export default defineConfig({
  base: './',
  publicDir: false,
  plugins: [pagePlugin()],
  define: { __PROOFS__: JSON.stringify(readSettings()) },
  build: {
    outDir: 'dist',
    assetsDir: 'code',
    target: 'es2022',
    modulePreload: false,
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      input: { index: 'index.html', gallery: 'gallery.html' },
      // Screens, stores and cells are looked up by their class names.
      output: { keepNames: true },
    },
  },
});
