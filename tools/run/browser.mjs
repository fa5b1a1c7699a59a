/** Runs only the browser tests, on a site built for them: `npm run browser -- screens -t ItemDetailView`. */
import { playSite } from './playSite.mjs';

playSite('tests/browser/vitest.config.ts');
