import { defineConfig } from 'vite';

export default defineConfig({
  base: './',
  publicDir: false,
  build: {
    outDir: 'dist',
    assetsDir: 'code',
    target: 'es2022',
    modulePreload: { polyfill: false },
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      input: { index: 'index.html', gallery: 'gallery.html' },
      // Screens, stores and cells are looked up by their class names.
      output: { keepNames: true },
    },
  },
});
