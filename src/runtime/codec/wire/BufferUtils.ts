import { decodeMessage } from './decode';
import { encodeMessage } from './encode';
import type { MessageClass } from './message';
import { planOf } from './plan';

type AnyClass<M extends object = object> = new () => M;

class Encoded {
  constructor(private readonly bytes: Uint8Array) {}

  finish(): Uint8Array {
    return this.bytes;
  }
}

/** Encodes and decodes messages as Protocol Buffers, by the field tables of their classes. */
export class BufferUtils {
  /** The message may be a plain record with the same members. */
  static encode(message: object, type: AnyClass): { finish(): Uint8Array } {
    return new Encoded(encodeMessage(planOf(type as MessageClass), message));
  }

  /** Throws a `WireError` for invalid bytes. Empty bytes give a message whose fields are all absent. */
  static decode<M extends object>(type: AnyClass<M>, bytes: Uint8Array): M {
    return decodeMessage(planOf(type as unknown as MessageClass), bytes) as M;
  }
}
