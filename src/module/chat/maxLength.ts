import { ConstLO } from '#config/table/ConstLO';

const DEFAULT_MAX_LENGTH = 24;

/** Number of characters that a message may have. The server refuses longer ones. */
export const maxLength = (): number =>
  Number(ConstLO.get('contentLengthLimit')?.constValue) || DEFAULT_MAX_LENGTH;
