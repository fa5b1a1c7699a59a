import { test } from 'vitest';
import { killOften } from './killOften';

// The soak kills it 50 times.
test('a killed server loses two seconds at most, and never half a change', () => killOften(3));
