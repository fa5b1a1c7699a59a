import type { Label } from '#engine/text/Label';

/** Writes a name that takes the room it needs. One that is longer than `room` gets smaller letters. */
export function writeWithin(label: Label, name: string, room: number): void {
  label.maxFontSize = (label.fontSize * room) / Math.max(room, label.lengthOf(name));
  label.string = name;
}
