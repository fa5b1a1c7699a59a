import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { MagicalDetailPanelRandomAttrItem } from '#module/magical/items/MagicalDetailPanelRandomAttrItem';
import { look, picture, richText, row, text } from '../component';

const HEIGHT = 40;

/** An attribute or a skill that an artifact gives, on a line as high as its text. */
export function giftRow(name: string, width: number): NodeSpec {
  const left = 44 - width / 2;
  const icon = picture('giftIcon', '', { size: [30, 30], x: 18 - width / 2 });
  const words = text('attrName', '', {
    size: [width * 0.42, 34],
    x: left,
    align: 'left',
    color: look.quiet,
  });
  const value = text('attrValue', '', { fontSize: 26 });
  const added = text('attrAdded', '', { fontSize: 20, color: look.gain });
  const skill = richText('skillDesc', '', {
    x: left,
    maxWidth: width - 52,
    fontSize: 22,
    lineHeight: 30,
    align: 'left',
  });
  const settings: Partial<MagicalDetailPanelRandomAttrItem> = {
    iconSprite: link(icon, GameSprite),
    attrName: link(words, Label),
    attrValue: link(value, Label),
    attrValueAppendTxt: link(added, Label),
    skillDesc: link(skill, GameRichText),
  };
  const numbers = row(
    'giftNumbers',
    { size: [width * 0.5, 34], x: width / 2 - 8, anchor: [1, 0.5], gap: 6, justify: 'end' },
    [value, added],
  );
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(MagicalDetailPanelRandomAttrItem, settings)],
    children: [icon, words, numbers, skill],
  };
}
