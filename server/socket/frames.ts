import { LITTLE_ENDIAN } from '#proxy/proto/protocol';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import { signFrame } from '#runtime/codec/signFrame';

/** Longer replies go out in parts of this size, or larger ones when there would be too many. */
const PART = 4096;
const MOST_PARTS = 255;
const LENGTH = 2;

const reader = new BinaryReader();
const writer = new BinaryWriter(LITTLE_ENDIAN);

export interface ClientFrame {
  module: number;
  cmd: number;
  /** Comes back with the reply. */
  ssid: number;
  signature: string;
  payload: Uint8Array;
}

/** Raises an error when the frame is cut off, or its length is not what it says. */
export function readClientFrame(bytes: Uint8Array): ClientFrame {
  reader.init(bytes, LITTLE_ENDIAN);
  const length = reader.readShort();
  if (length !== bytes.length - LENGTH) throw new RangeError('The length is wrong');
  return {
    module: reader.readByte(),
    cmd: reader.readShort(),
    ssid: reader.readByte(),
    signature: reader.readString(),
    payload: reader.readBytes(),
  };
}

/** Whether a client that knows the prefix has signed the frame. */
export function isGenuine({ module, cmd, ssid, signature }: ClientFrame, prefix: string): boolean {
  return signature === signFrame(prefix, module, cmd, ssid);
}

export interface Reply {
  module: number;
  cmd: number;
  /** 0: nobody asked. */
  ssid: number;
  payload: Uint8Array;
  compressed: boolean;
}

/**
 * The frames of a reply. Places where it is to be cut can be named; else a long one is cut where it must.
 * What nobody asked for always goes in one piece, because the client joins parts by their request.
 */
export function writeReply(reply: Reply, cuts = usualCuts(reply)): Uint8Array[] {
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

function usualCuts({ ssid, payload }: Reply): number[] {
  const size = Math.max(PART, Math.ceil(payload.length / MOST_PARTS));
  const cuts: number[] = [];
  for (let at = size; ssid && at < payload.length; at += size) cuts.push(at);
  return cuts;
}
