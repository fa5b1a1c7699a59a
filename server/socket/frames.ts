import { LITTLE_ENDIAN } from '#proxy/proto/protocol';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import { signFrame } from '#runtime/codec/signFrame';

/** Bytes per part of a long reply. Parts are larger if there would be more than `MAX_PARTS`. */
const PART_SIZE = 4096;
const MAX_PARTS = 255;
/** Bytes of the length at the beginning of a frame. */
const LENGTH_SIZE = 2;

const reader = new BinaryReader();
const writer = new BinaryWriter(LITTLE_ENDIAN);

export interface ClientFrame {
  module: number;
  cmd: number;
  /** Number chosen by the client, which the reply repeats. */
  ssid: number;
  signature: string;
  payload: Uint8Array;
}

/** Parses a request's frame. Throws an error if it is incomplete or its length is wrong. */
export function readClientFrame(bytes: Uint8Array): ClientFrame {
  reader.init(bytes, LITTLE_ENDIAN);
  const length = reader.readShort();
  if (length !== bytes.length - LENGTH_SIZE)
    throw new RangeError(`The frame has ${bytes.length - LENGTH_SIZE} bytes instead of ${length}`);
  return {
    module: reader.readByte(),
    cmd: reader.readShort(),
    ssid: reader.readByte(),
    signature: reader.readString(),
    payload: reader.readBytes(),
  };
}

/** Whether a frame has a valid signature for this prefix. */
export function isGenuine({ module, cmd, ssid, signature }: ClientFrame, prefix: string): boolean {
  return signature === signFrame(prefix, module, cmd, ssid);
}

interface Reply {
  module: number;
  cmd: number;
  /** Number of the request; 0 for pushed messages. */
  ssid: number;
  payload: Uint8Array;
  compressed: boolean;
}

/**
 * Writes a message as one or more frames. `cuts` are the offsets at which it is split, by default only where a long
 * reply needs it. Pushed messages are never split, as the client joins parts by their request's number.
 */
export function writeReply(reply: Reply, cuts = defaultCuts(reply)): Uint8Array[] {
  const { payload } = reply;
  const ends = [...cuts, payload.length];
  return ends.map((end, part) => {
    writer.clear();
    writer.writeShort(Math.min(payload.length, 0xffff));
    writer.writeByte(reply.ssid);
    writer.writeByte(part);
    writer.writeByte(ends.length);
    writer.writeByte(reply.module);
    writer.writeShort(reply.cmd);
    writer.writeByte(reply.compressed ? 1 : 0);
    writer.writeBytes(payload.subarray(ends[part - 1] ?? 0, end));
    return writer.buffer;
  });
}

function defaultCuts({ ssid, payload }: Reply): number[] {
  const size = Math.max(PART_SIZE, Math.ceil(payload.length / MAX_PARTS));
  const cuts: number[] = [];
  for (let at = size; ssid && at < payload.length; at += size) cuts.push(at);
  return cuts;
}
