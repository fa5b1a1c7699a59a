import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { MathLabel } from '#framework/view/text/MathLabel';
import { HeroUpStarAttrItem } from '#module/hero/items/HeroUpStarAttrItem';
import { group, look, number, picture, skin, text } from '../component';

const HEIGHT = 42;
/** Offset of the columns to the left, as the last one, the next value, is the widest. */
const COLUMNS_X = -32;

/** An attribute, the factor that a new star brings, and the next value. Its `HeroUpStarAttrItem` takes the record. */
export function starAttrRow(name: string, width = 592): NodeSpec {
  const icon = picture('attrIcon', '', { size: [30, 30], x: -230 });
  const words = text('attrName', '', {
    size: [120, 34],
    x: -200,
    align: 'left',
    color: look.quiet,
  });
  const now = number('attrCurValue', { align: 'right', fontSize: 26 });
  const factor = number('attrUpValue', { fontSize: 22, color: look.gain, align: 'left' });
  const arrow = picture('arrowImg', 'kit/arrow_next', { size: [34, 27], x: 186 });
  const next = number('attrNextValue', { x: 212, align: 'left', fontSize: 26, color: look.gain });
  const back = skin('backgroung', 'card_light', { size: [width, HEIGHT], active: false });
  const upGroup = group('upGroup', {}, [group('factor', { x: 92 }, [factor]), next]);
  const settings: Partial<HeroUpStarAttrItem> = {
    attrIcon: link(icon, GameSprite),
    attrName: link(words, Label),
    attrCurValue: link(now, MathLabel),
    attrUpValue: link(factor, MathLabel),
    attrNextValue: link(next, MathLabel),
    backgroung: link(back, GameSprite),
    upGroup: link(upGroup),
    arrowImg: link(arrow, GameSprite),
  };
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(HeroUpStarAttrItem, settings)],
    children: [
      back,
      group('columns', { x: COLUMNS_X }, [icon, words, group('nowPlace', { x: 75 }, [now]), arrow, upGroup]),
    ],
  };
}
