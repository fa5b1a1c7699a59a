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
      output: {
        keepNames: true,
        chunkFileNames: ({ name }) => `code/${name.startsWith('shared') ? 'shared' : '[name]'}-[hash].js`,
        // Each screen is an entry of its own, so what they share would fall into hundreds of tiny files. Only code that
        // imports nothing above it may be joined: the rest has circles that a joined file would start in a wrong order.
        codeSplitting: {
          groups: [
            // Cut into several files, the drawing library starts in a wrong order.
            { name: 'shared-drawing', test: /node_modules.(?!@esotericsoftware)/, minShareCount: 2 },
            // Tables and rules lean on one another: cut by who needs them, their files would start in a circle.
            { name: 'shared-rules', test: /src\/(rules|config)\//, minShareCount: 2, priority: 1 },
            {
              name: 'shared',
              test: /node_modules|src\/engine\//,
              minShareCount: 2,
              entriesAware: true,
              entriesAwareMergeThreshold: 100_000,
            },
          ],
        },
      },
    },
  },
});
