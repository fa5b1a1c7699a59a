import { describe, expect, it } from 'vitest';
import { messageClasses, Protocol } from '#proxy/define/Protocol';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { fill, plain, referenceType, seeded } from '#tests/unit/runtime/codec/wire/reference';

const files = Object.entries(import.meta.glob<object>('/src/proxy/proto/*Proto.ts', { eager: true }))
  .map(([path, file]) => ({ name: path.replace(/.*\/(\w+)\.ts/, '$1'), file }))
  .filter(({ file }) => messageClasses(file).length);

describe.each(files)('$name', ({ file }) => {
  it('is one protocol module, its commands numbered by position', () => {
    const { id, name, messages } = Protocol.of(file);
    expect(id).toBeLessThan(256);
    messages.forEach(({ type }, i) => {
      expect(type.name).toBe(`${messages[i].name}_${name}_${type.name.slice(-3)}`);
      expect(Protocol.find(id, i + 1)).toBe(Protocol.infoOf(type));
    });
  });

  it('can be decoded and encoded by another codec without changes', () => {
    const random = seeded(1);
    for (const [, type] of messageClasses(file)) {
      const otherType = referenceType(type);
      for (let i = 0; i < 5; i++) {
        const message = fill(type, random);
        const values = plain(type, message);
        const sent = otherType.decode(BufferUtils.encode(message, type).finish());
        const all = { longs: Number, arrays: true, objects: true, defaults: true };
        expect(otherType.toObject(sent, all), type.name).toEqual(values);
        const received = BufferUtils.decode(type, otherType.encode(otherType.fromObject(values)).finish());
        expect(plain(type, received), type.name).toEqual(values);
      }
    }
  });
});
