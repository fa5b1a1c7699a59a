import { test } from 'vitest';
import { killOften } from '../unit/server/storage/killOften';

test('a server that is killed 50 times loses two seconds at most, and never half a change', () =>
  killOften(50));
