import { itemCell } from '#assets/component/itemCell';
import { list } from '#assets/kit/index';
import { StandIns } from '#assets/standin/StandIns';
import { assets } from '#engine/assets/AssetManager';
import { engine } from '#engine/Engine';
import { buildNode } from '#engine/prefab/build';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { fillSampleTables, things } from '#tests/gallery/sampleTables';
import { median, type Ratio, ratioOf } from '../compare';
import { nextFrame } from './scenes';
import '#module/common/index';

const CELLS = 500;
const FRAMES = 1000;
/** Units scrolled per frame, as after a fast swipe. */
const SPEED = 20;
const LIMIT = 4;

/** A bag with 500 item cells that scrolls up and down. */
export async function benchCells(): Promise<Ratio> {
  assets.start({ base: '.', manifests: {}, standIns: new StandIns('.'), drawn: ['kit', 'icon', 'thing'] });
  fillSampleTables();
  const cell = itemCell('cell', { tappable: true });
  const bag = buildNode(list('bag', { size: [690, 900], gap: 18, cell }));
  engine.root.addChild(bag);
  const scroller = bag.getComponent(ScrollerListComponent) as ScrollerListComponent;
  const kinds = [things.key, things.chest];
  scroller.dataProvider = Array.from({ length: CELLS }, (_, i) => ({
    type: 3,
    code: kinds[i % 2],
    num: 1 + i * 7,
  }));
  for (let i = 0; i < 120; i++) {
    engine.tick(1 / 60);
    await nextFrame();
  }
  const times: number[] = [];
  const length = Math.ceil(CELLS / 5) * 138 - 900;
  for (let frame = 0; frame < FRAMES; frame++) {
    const way = (frame * SPEED) % (2 * length);
    const start = performance.now();
    scroller.scrollerView.scrollToOffset({ x: 0, y: Math.min(way, 2 * length - way) });
    engine.tick(1 / 60);
    times.push(performance.now() - start);
    if (frame % 4 === 0) await nextFrame();
  }
  bag.destroy();
  return ratioOf(`scene: ${CELLS} item cells scrolling / ${LIMIT} ms`, median(times), LIMIT);
}
