import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import { signFrame } from '#runtime/codec/signFrame';

/** Module, command, ssid and signature: what stands between the length and the payload. */
const REQUEST_HEAD = 37;
/** What a 16-bit length can say. */
export const LONGEST_REQUEST = 0xffff - REQUEST_HEAD;

const writer = new BinaryWriter(false);

/** A request as it travels. */
export function writeRequest(
  prefix: string,
  module: number,
  cmd: number,
  ssid: number,
  payload?: Uint8Array,
): Uint8Array {
  writer.clear();
  writer.writeShort((payload?.length ?? 0) + REQUEST_HEAD);
  writer.writeByte(module);
  writer.writeShort(cmd);
  writer.writeByte(ssid);
  writer.writeString(signFrame(prefix, module, cmd, ssid));
  if (payload?.length) writer.writeBytes(payload);
  return writer.buffer;
}

/** A frame from the server: a whole reply or a part of one. */
export interface ServerFrame {
  size: number;
  ssid: number;
  /** Place within a split reply. */
  partId: number;
  /** 0 or 1: the frame is whole. */
  partCount: number;
  module: number;
  cmd: number;
  compressed: boolean;
  payload: Uint8Array | undefined;
}

/** Raises an error when the frame is shorter than its head. */
export function readServerFrame(reader: BinaryReader, bytes: Uint8Array): ServerFrame {
  reader.init(bytes, false);
  return {
    size: reader.readShort(),
    ssid: reader.readByte(),
    partId: reader.readByte(),
    partCount: reader.readByte(),
    module: reader.readByte(),
    cmd: reader.readShort(),
    compressed: reader.readByte() > 0,
    payload: reader.isReadEnd ? undefined : reader.readBytes(),
  };
}
