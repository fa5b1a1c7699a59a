import type { Label } from '#engine/text/Label';

/** Writes a name into a label, in smaller letters if it would be wider than `maxWidth`. */
export function writeWithin(label: Label, name: string, maxWidth: number): void {
  label.maxFontSize = (label.fontSize * maxWidth) / Math.max(maxWidth, label.lengthOf(name));
  label.string = name;
}
