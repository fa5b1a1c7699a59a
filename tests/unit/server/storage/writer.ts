/** Counts up in a saved file from the number given, as fast as it can, and says how far the disk has come. */
import { SavedFile } from '#server/storage/SavedFile';

const value = { count: Number(process.argv[3]), filling: 'x'.repeat(200_000) };
const file = new SavedFile(process.argv[2], value, false, console.error);
for (;;) {
  value.count++;
  await file.flush();
  process.stdout.write(`${value.count}\n`);
}
