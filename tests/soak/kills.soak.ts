import { test } from 'vitest';
import { killOften } from '../unit/server/storage/killOften';

test('a server that is killed 50 times loses at most two seconds of changes, and never saves half a change', () =>
  killOften(50));
