import { expect, it, vi } from 'vitest';
import { LostFileError } from '#engine/assets/Downloader';
import { webDecoders } from '#engine/assets/webDecoders';

vi.mock('#engine/assets/readSkeleton', () => {
  throw new Error('the line is down');
});

it('a skeleton whose code can’t be loaded counts as lost, so that its widget requests it again', async () => {
  const loading = webDecoders.skeleton({}, '', async () => ({}) as never);
  await expect(loading).rejects.toBeInstanceOf(LostFileError);
});
