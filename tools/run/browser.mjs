/** The browser tests alone, against a site of their own: `npm run browser -- screens -t ItemDetailView`. */
import { playSite } from './playSite.mjs';

playSite('tests/browser/vitest.config.ts');
