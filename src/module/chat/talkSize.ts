import { measureRichText } from '#engine/text/rich/measureRichText';
import type { ChatEntry } from './ChatEntry';

export const WORDS = { fontSize: 25, lineHeight: 31 } as const;
/** Maximum width of the text in a bubble: the longest message fits into two lines. */
export const SPEECH_WIDTH = 464;
/** Padding between the text and the edge of its bubble. */
export const EDGE = 18;
export const ABOVE = 8;

/** Height of the sender's name above the bubble. */
export const NAME_ROOM = 31;
export const HEAD = 86;

/** Width of an announcement, and of its text. */
export const NEWS_WIDTH = 600;
export const NEWS_WORDS = 480;
export const NEWS_ABOVE = 10;

const ROW_GAP = 18;

export interface TalkSize {
  readonly bubble: readonly [width: number, height: number];
  readonly lines: number;
  /** Height of the row with the gap to the next one. */
  readonly height: number;
}

const sizes = new WeakMap<ChatEntry, TalkSize>();

/** Measures a message for the chat, once for each. */
export function talkSize(entry: ChatEntry): TalkSize {
  const size = sizes.get(entry) ?? measure(entry);
  sizes.set(entry, size);
  return size;
}

function measure({ info, textFlow }: ChatEntry): TalkSize {
  const limit = info.fromPlayer ? SPEECH_WIDTH : NEWS_WORDS;
  const size = measureRichText(textFlow, WORDS.fontSize, limit);
  const lines = Math.max(1, size.lines);
  const words = WORDS.lineHeight * lines;
  if (!info.fromPlayer) {
    const height = words + 2 * NEWS_ABOVE;
    return { bubble: [NEWS_WIDTH, height], lines, height: height + ROW_GAP };
  }
  const width = lines > 1 ? SPEECH_WIDTH : Math.ceil(size.width);
  const height = words + 2 * ABOVE;
  return { bubble: [width + 2 * EDGE, height], lines, height: Math.max(HEAD, NAME_ROOM + height) + ROW_GAP };
}
