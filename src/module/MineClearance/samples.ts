import { samples } from '#framework/view/samples';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { AbyssMazeHeroInfo_AbyssMazeHero_S2C as MazeHero } from '#proxy/proto/AbyssMazeHeroProto';
import {
  AbyssMazeInfo_AbyssMaze_S2C,
  GridCountInfo_AbyssMaze_S2C,
  GridInfo_AbyssMaze_S2C,
  MazeGrid,
  MazeStatus,
} from '#proxy/proto/AbyssMazeProto';
import { Attr } from '#proxy/proto/BattleProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { inBattle } from '#rules/growth/heroAttributes';
import { eventOf } from '#rules/maze/layer';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { type MazeRun, MineClearanceModule } from './MineClearanceModule';
import * as views from './views';

/** Cells of a layer during a run: `#` is hidden, digits are numbers, `m` a mine, `b` the boss, `c` a chest. */
const LAYER = '##### #b### #3### 12#m# 01110 c0000'.replaceAll(' ', '');
const kinds: Readonly<Partial<Record<string, MazeGrid>>> = {
  m: MazeGrid.Mine,
  b: MazeGrid.Boss,
  c: MazeGrid.TreasureChest,
};
/** Parts of their full lives that the heroes have left. */
const LIVES = [1, 0.7, 0, 0.3, 0.85];

const count = (done: number, total: number) =>
  Object.assign(new GridCountInfo_AbyssMaze_S2C(), { done, total });

function sampleRun(): MazeRun {
  const heroList = new List<MazeHero>();
  HeroModule.Ins.teamHeroes.forEach((member, i) => {
    const hero = Object.assign(new Hero_GameDef_S2C(), member, { pos: i + 1 });
    const life = inBattle(Object.fromEntries(member.attr))[Attr.Life] * LIVES[i];
    heroList.add(Object.assign(new MazeHero(), { hero, isAlive: life > 0, bloodvolume: life }));
  });
  const mapInfo = new Dictionary<number, GridInfo_AbyssMaze_S2C>();
  for (const [i, sign] of [...LAYER].entries()) {
    const kind = kinds[sign];
    const cell = { isTurn: sign !== '#', eventId: kind ? eventOf(kind) : 0, num: Number(sign) || 0 };
    mapInfo.add(i + 1, Object.assign(new GridInfo_AbyssMaze_S2C(), cell));
  }
  const mapProp = new Dictionary<number, GridCountInfo_AbyssMaze_S2C>()
    .add(MazeGrid.TreasureChest, count(0, 3))
    .add(MazeGrid.Mine, count(1, 6))
    .add(MazeGrid.Boss, count(0, 1));
  const info = Object.assign(new AbyssMazeInfo_AbyssMaze_S2C(), { status: MazeStatus.Gaming, curLayer: 4 });
  return { info, mapInfo, mapProp, heroList };
}

/** Puts a sample run into the store while the screen is open, and the player's own run back when it closes. */
function showSampleRun(): void {
  const store = MineClearanceModule.Ins;
  const ownRun: MazeRun = {
    info: store.getModuleData(),
    mapInfo: store.getMapInfo(),
    mapProp: new Dictionary(),
    heroList: new List(),
  };
  for (const [kind, [done, total]] of store.getMapProp()) ownRun.mapProp.add(kind, count(done, total));
  ownRun.heroList.addAll(store.getBattleHeroList().getValues());
  const putBack = (_: unknown, [name]: unknown[]) => {
    if (name !== views.MineClearanceView.name && name !== views.riseView.name) return;
    UIMgr.Ins.removeListener(UIEventType.Close, putBack);
    store.take(ownRun, () => {});
  };
  UIMgr.Ins.addListener(UIEventType.Close, putBack);
  store.take(sampleRun(), () => {});
}

export default samples(
  views,
  {
    MineClearanceView: showSampleRun,
    riseView() {
      showSampleRun();
      return { slot: 3 };
    },
    TipsView: () => Object.fromEntries(HeroModule.Ins.teamHeroes.map(({ uuid, pos }) => [pos, uuid])),
  },
  { MinePreView: UILayerType.FullScreen, MineClearanceView: UILayerType.FullScreen },
);
