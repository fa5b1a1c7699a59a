import { LITTLE_ENDIAN } from '#proxy/proto/protocol';
import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import { signFrame } from '#runtime/codec/signFrame';

/** Bytes between a request's length and its payload: module, command, ssid and signature. */
const HEADER_SIZE = 37;
/** Maximum payload of a request in bytes, because the length field has 16 bits. */
export const MAX_PAYLOAD_SIZE = 0xffff - HEADER_SIZE;

const writer = new BinaryWriter(LITTLE_ENDIAN);

/** Encodes a request. */
export function writeRequest(
  prefix: string,
  module: number,
  cmd: number,
  ssid: number,
  payload?: Uint8Array,
): Uint8Array {
  writer.clear();
  writer.writeShort((payload?.length ?? 0) + HEADER_SIZE);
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
  /** Index within a split reply. */
  partId: number;
  /** Number of parts of the reply; 0 or 1 if it isn't split. */
  partCount: number;
  module: number;
  cmd: number;
  compressed: boolean;
  payload: Uint8Array | undefined;
}

/** Decodes a frame. Throws if it is shorter than its header. */
export function readServerFrame(reader: BinaryReader, bytes: Uint8Array): ServerFrame {
  reader.init(bytes, LITTLE_ENDIAN);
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
