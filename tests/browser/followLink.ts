import { expect } from 'vitest';
import type { Node } from '#engine/scene/Node';
import type { RichText } from '#engine/text/RichText';
import { TIMEOUT } from './GameHost';
import type { Player } from './Player';

declare const game: {
  find(path: string): Node | undefined;
  look(node: Node): { x: number; y: number; width: number; height: number };
  /** True: the page's time stands still until the pointer is released. */
  isTapped?: boolean;
};

/** Private members of a rich text. */
interface RichTextParts {
  readonly segments?: RichText['segments'];
  readonly flow: { readonly characters: readonly string[] };
  readonly places: readonly { x: number; top: number; height: number }[];
}

/** Taps a link in the chat by its words. */
export async function followLink(player: Player, words: string): Promise<void> {
  const find = () => findLink(player, words);
  // The words may show elsewhere before the chat has opened.
  await expect.poll(find, { timeout: TIMEOUT }).toBeDefined();
  await player.waitUntilStill();
  await player.tapIn('chatView/chat_scr', async () => {
    // On a busy machine, the tap could come long after a new message has made the list scroll.
    await player.run(() => {
      game.isTapped = true;
    });
    let place = await find();
    // A message that arrives while the player aims moves the link.
    for (let aimed: typeof place; String(aimed) !== String(place); place = await find()) {
      aimed = place;
      await player.aim();
    }
    if (!place) throw new Error(`The link "${words}" has gone`);
    return place;
  });
}

/** The centre of a link in the open chat. */
const findLink = (player: Player, words: string): Promise<[x: number, y: number] | undefined> =>
  player.run((words) => {
    const placeIn = (node: Node): [x: number, y: number] | undefined => {
      for (const part of node.components as unknown as RichTextParts[]) {
        const { segments = [], flow, places } = part;
        const at = segments.findIndex(
          (segment) =>
            segment.event?.click &&
            'start' in segment &&
            // The rest of the link may be on the next line.
            words.startsWith(flow.characters.slice(segment.start, segment.end).join('')),
        );
        if (at < 0) continue;
        const box = game.look(node);
        const ratio = box.width / node.width;
        const { x, top, height } = places[at];
        return [box.x + (x + segments[at].width / 2) * ratio, box.y + (top + height / 2) * ratio];
      }
      return node.children.reduce<[number, number] | undefined>(
        (found, child) => found ?? (child.active ? placeIn(child) : undefined),
        undefined,
      );
    };
    const list = game.find('chatView/chat_scr');
    return list && placeIn(list);
  }, words);
