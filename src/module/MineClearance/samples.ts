import { Dictionary } from '#framework/runtime/Dictionary';
import { List } from '#framework/runtime/List';
import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { HeroModule } from '#module/hero/HeroModule';
import { AbyssMazeHeroInfo_AbyssMazeHero_S2C as MazeHero } from '#proxy/proto/AbyssMazeHeroProto';
import {
  AbyssMazeInfo_AbyssMaze_S2C,
  GridCountInfo_AbyssMaze_S2C,
  GridInfo_AbyssMaze_S2C,
  AbyssMazeGridType_AbyssMaze_Enum as Kind,
  AbyssMazeGameStatus_AbyssMaze_Enum as Status,
} from '#proxy/proto/AbyssMazeProto';
import { EAttrType_Battle_Enum as Attr } from '#proxy/proto/BattleProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { inBattle } from '#rules/growth/heroAttributes';
import { eventOf } from '#rules/maze/layer';
import { MineClearanceModule } from './MineClearanceModule';
import * as views from './views';

/** A layer in the middle of it: `#` is closed, digits are numbers, `m` a mine, `b` the boss, `c` a chest. */
const LAYER = '##### #b### #3### 12#m# 01110 c0000'.replaceAll(' ', '');
const kinds: Readonly<Partial<Record<string, Kind>>> = { m: Kind.Mine, b: Kind.Boss, c: Kind.TreasureChest };
/** What the heroes have left of their lives. */
const LIVES = [1, 0.7, 0, 0.3, 0.85];

function layOut(): void {
  const cells = [...LAYER].map((sign) => {
    const kind = kinds[sign];
    const cell = { isTurn: sign !== '#', eventId: kind ? eventOf(kind) : 0, num: Number(sign) || 0 };
    return Object.assign(new GridInfo_AbyssMaze_S2C(), cell);
  });
  const count = (done: number, total: number) =>
    Object.assign(new GridCountInfo_AbyssMaze_S2C(), { done, total });
  const heroList = new List<MazeHero>();
  HeroModule.Ins.teamHeroes.forEach((own, i) => {
    const hero = Object.assign(new Hero_GameDef_S2C(), own, { pos: i + 1 });
    const life = inBattle(Object.fromEntries(own.attr))[Attr.Life] * LIVES[i];
    heroList.add(Object.assign(new MazeHero(), { hero, isAlive: life > 0, bloodvolume: life }));
  });
  const mapInfo = new Dictionary<number, GridInfo_AbyssMaze_S2C>();
  cells.forEach((cell, i) => void mapInfo.add(i + 1, cell));
  const mapProp = new Dictionary<number, GridCountInfo_AbyssMaze_S2C>()
    .add(Kind.TreasureChest, count(0, 3))
    .add(Kind.Mine, count(1, 6))
    .add(Kind.Boss, count(0, 1));
  const info = Object.assign(new AbyssMazeInfo_AbyssMaze_S2C(), { status: Status.Gaming, curLayer: 4 });
  MineClearanceModule.Ins.take({ info, mapInfo, mapProp, heroList }, () => {});
}

export default samples(
  views,
  {
    MineClearanceView: layOut,
    riseView() {
      layOut();
      return { slot: 3 };
    },
    TipsView: () => Object.fromEntries(HeroModule.Ins.teamHeroes.map(({ uuid, pos }) => [pos, uuid])),
  },
  { MinePreView: UILayerType.FullScreen, MineClearanceView: UILayerType.FullScreen },
);
