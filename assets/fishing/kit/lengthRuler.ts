import { type NodeSpec, use } from '#engine/prefab/build';
import { LengthRuler } from '#module/fishing/component/LengthRuler';
import { group, type Place, picture, skin } from '../../component';

const [WIDTH, HEIGHT] = [480, 53];

/** A ruler for a fish. Code sets `data` of its `LengthRuler`: the fish's length, and the maximum length of its kind. */
export function lengthRuler(name: string, place: Place = {}): NodeSpec {
  const [width, height] = place.size ?? [WIDTH, HEIGHT];
  return group(name, { ...place, size: [width, height], parts: [use(LengthRuler)] }, [
    picture('rulerWood', 'thing/ruler', { size: [width, height] }),
    skin('rulerBar', 'bar_green', { x: 8 - width / 2, y: -3, size: [100, 13], anchor: [0, 0.5] }),
    picture('rulerFlag', 'icon/triangular-flag', { y: height / 2 + 12, size: [44, 44], anchor: [0.16, 0.5] }),
  ]);
}
