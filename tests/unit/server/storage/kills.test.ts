import { test } from 'vitest';
import { killOften } from './killOften';

// `npm run soak` kills the server 50 times.
test('a killed server loses two seconds at most, and never half a change', () => killOften(3));
