import { decodeMessage } from './decode';
import { encodeMessage } from './encode';
import type { MessageClass } from './message';
import { planOf } from './plan';

interface AnyClass<M extends object> {
  new (): M;
}

/** Messages as Protocol Buffers bytes, by the field tables of their classes. */
export const BufferUtils = {
  /** The message may be a plain record with the same members. */
  encode(message: object, type: AnyClass<object>): { finish(): Uint8Array } {
    return { finish: () => encodeMessage(planOf(type as MessageClass), message) };
  },

  /** Raises a `WireError` on bad bytes. No bytes give a message whose fields are all absent. */
  decode<M extends object>(type: AnyClass<M>, bytes: Uint8Array): M {
    return decodeMessage(planOf(type as unknown as MessageClass), bytes) as M;
  },
};
