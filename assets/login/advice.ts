import type { NodeSpec } from '#engine/prefab/build';
import { group, skin, text } from '../kit';

export const healthyPlay =
  '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。 适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。';

/** The advice on healthy play, on a light strip over the scenery. */
export function advice(name: string, title: NodeSpec, words: NodeSpec): NodeSpec {
  return group(name, { size: [690, 118] }, [
    skin('advicePlate', 'card', { size: [690, 118], opacity: 150 }),
    title,
    words,
  ]);
}

export const adviceTitle = (name: string, title: string): NodeSpec =>
  text(name, title, { y: 38, size: [640, 28], fontSize: 20 });

export const adviceWords = (name: string): NodeSpec =>
  text(name, healthyPlay, { y: -15, size: [650, 74], fontSize: 18 });
