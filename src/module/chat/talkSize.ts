import { measureRichText } from '#engine/text/rich/measureRichText';
import type { ChatEntry } from './ChatEntry';

export const TEXT_STYLE = { fontSize: 25, lineHeight: 31 } as const;
/** Maximum width of the text in a bubble: the longest message fits into two lines. */
export const SPEECH_WIDTH = 464;
/** Padding between the text and the edge of its bubble. */
export const BUBBLE_PADDING_X = 18;
export const BUBBLE_PADDING_Y = 8;

/** Height of the sender's name above the bubble. */
export const NAME_HEIGHT = 31;
export const AVATAR_SIZE = 86;

/** Width of an announcement, and of its text. */
export const NEWS_WIDTH = 600;
export const NEWS_TEXT_WIDTH = 480;
export const NEWS_PADDING_Y = 10;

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
  const limit = info.fromPlayer ? SPEECH_WIDTH : NEWS_TEXT_WIDTH;
  const size = measureRichText(textFlow, TEXT_STYLE.fontSize, limit);
  const lines = Math.max(1, size.lines);
  const words = TEXT_STYLE.lineHeight * lines;
  if (!info.fromPlayer) {
    const height = words + 2 * NEWS_PADDING_Y;
    return { bubble: [NEWS_WIDTH, height], lines, height: height + ROW_GAP };
  }
  const width = lines > 1 ? SPEECH_WIDTH : Math.ceil(size.width);
  const height = words + 2 * BUBBLE_PADDING_Y;
  return {
    bubble: [width + 2 * BUBBLE_PADDING_X, height],
    lines,
    height: Math.max(AVATAR_SIZE, NAME_HEIGHT + height) + ROW_GAP,
  };
}
