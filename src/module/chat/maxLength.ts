import { constNumber } from '#config/constants';

const DEFAULT_MAX_LENGTH = 24;

/** Number of characters that a message may have. The server refuses longer ones. */
export const maxLength = (): number => constNumber('contentLengthLimit', DEFAULT_MAX_LENGTH);
