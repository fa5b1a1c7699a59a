import { measureRichText } from '#engine/text/rich/measureRichText';
import type { ChatEntry } from './ChatEntry';

export const WORDS = { fontSize: 25, lineHeight: 31 } as const;
/** The greatest width of the words in a bubble: two lines hold the longest message. */
export const SPEECH_WIDTH = 464;
/** Between the words and the edge of their bubble. */
export const EDGE = 18;
export const ABOVE = 8;

/** From the row's upper edge to the bubble: the name stands there. */
export const NAME_ROOM = 31;
export const HEAD = 86;

/** An announcement, and its words in the middle. */
export const NEWS_WIDTH = 600;
export const NEWS_WORDS = 480;
export const NEWS_ABOVE = 10;

const GAP = 18;

export interface TalkSize {
  readonly bubble: readonly [width: number, height: number];
  readonly lines: number;
  /** Of the row, with its distance to the next one. */
  readonly height: number;
}

const known = new WeakMap<ChatEntry, TalkSize>();

/** How much room a message takes in the chat. */
export function talkSize(entry: ChatEntry): TalkSize {
  const size = known.get(entry) ?? measure(entry);
  known.set(entry, size);
  return size;
}

function measure({ info, textFlow }: ChatEntry): TalkSize {
  const limit = info.fromPlayer ? SPEECH_WIDTH : NEWS_WORDS;
  const size = measureRichText(textFlow, WORDS.fontSize, limit);
  const lines = Math.max(1, size.lines);
  const words = WORDS.lineHeight * lines;
  if (!info.fromPlayer) {
    const height = words + 2 * NEWS_ABOVE;
    return { bubble: [NEWS_WIDTH, height], lines, height: height + GAP };
  }
  const width = lines > 1 ? SPEECH_WIDTH : Math.ceil(size.width);
  const height = words + 2 * ABOVE;
  return { bubble: [width + 2 * EDGE, height], lines, height: Math.max(HEAD, NAME_ROOM + height) + GAP };
}
