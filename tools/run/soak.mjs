/** The long runs: `npm run soak`, or `npm run soak -- journey` for those whose file bears the name. */
import { playSite } from './playSite.mjs';

playSite('tests/soak.config.ts');
