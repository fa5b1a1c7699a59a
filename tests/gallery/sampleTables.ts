import { CellKind } from '#config/column/Column';
import type { TableClass } from '#config/row/Table';
import { HeroArtifactLO } from '#config/table/gear';
import { ModuleOpenLO } from '#config/table/guide';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { QualifyingLevelLO } from '#config/table/ladder';
import { NNoticeLO } from '#config/table/messages';
import { SkillBaseLO } from '#config/table/skills';
import type { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';

/** Codes of the sample items and heroes. */
export const things = {
  /** The first of twelve consecutive codes. */
  scroll: 30000011,
  gems: 1,
  key: 30000001,
  chest: 30000002,
  lion: 40000001,
  kite: 90000001,
};

/** Items of all colours, to fill a bag. */
const moreItems = [
  ['招募令', 'scroll', 5],
  ['招财进宝红包', 'red-envelope', 6],
  ['竞技门票', 'ticket', 4],
  ['幸运四叶草', 'four-leaf-clover', 3],
  ['蜂蜜', 'honey-pot', 3],
  ['苹果', 'red-apple', 2],
  ['宠物粮', 'meat-on-bone', 2],
  ['水晶球', 'crystal-ball', 5],
  ['羽毛', 'feather', 2],
  ['沙漏', 'hourglass-done', 4],
  ['罗盘', 'compass', 3],
  ['棒棒糖', 'lollipop', 1],
].map(([name, icon, color], i) => ({
  id: 30000011 + i,
  name,
  icon,
  color,
  useType: 1,
  desc: '旅途中常常用得上的东西，商人们都愿意出个好价钱。',
}));

/** Fills the tables with the few rows that the gallery needs, as it runs without the game's data. */
export function fillSampleTables(): void {
  if (HeroLO.get(things.lion)) return;
  fill(PropertyColorLO, [
    {
      type: 1,
      code: things.gems,
      name: '钻石',
      icon: 'diamond',
      color: 5,
      desc: '闪闪发光的珍贵宝石，几乎什么都能换到',
    },
    { type: 1, code: 2, name: '金币', icon: 'coin', color: 3, desc: '最常用的货币' },
  ]);
  fill(ItemLO, [
    { id: things.key, color: 4, name: '银钥匙', icon: 'key', desc: '能打开古老的宝箱', useType: 1 },
    {
      id: things.chest,
      color: 4,
      name: '古老的宝箱',
      icon: 'chest',
      desc: '没有人知道里面有什么',
      type: 9,
      useType: 1,
      effect: '[[1, 1, 5], [3, 30000001, 2]]',
    },
  ]);
  fill(ItemLO, moreItems);
  fill(SkillBaseLO, [
    { id: 1, name: '烈焰冲击', iconName: 'fire', action: 2 },
    { id: 2, name: '守护之盾', iconName: 'shield', action: 3 },
  ]);
  fill(HeroLO, [{ code: things.lion, avatarCode: 7, initStar: 3, quality: 5, color: 5 }]);
  fill(AvatarLO, [{ code: 7, name: '烈焰雄狮', avatar: 'lion', avatar3: 'lion', model: 'lion' }]);
  fill(HeroArtifactLO, [
    { code: things.kite, name: '纸风筝', desc: '飞得比山还高', icon: 'kite', iconBig: 'kite', color: 5 },
  ]);
  fill(ModuleOpenLO, [
    { id: 1, isOpen: 1, name: '水晶', pic: 'icon/crystal-ball', flyView: '["HangUpView"]', flyPos: '[""]' },
    { id: 2, isOpen: 1, name: '招募', pic: 'icon/ticket', flyView: '["HangUpView"]', flyPos: '[""]' },
  ]);
  fill(
    QualifyingLevelLO,
    Array.from({ length: 15 }, (_, i) => ({
      code: i + 1,
      stage: Math.ceil((i + 1) / 5),
      stars: (i % 5) + 1,
      strName: ['青铜', '白银', '黄金'][Math.floor(i / 5)],
    })),
  );
  fill(NNoticeLO, [
    { code: 1, type: 2, point: 1, desc: '新英雄登场' },
    { code: 2, type: 4, point: 0, desc: '烈焰雄狮加入召唤池。\n活动期间签到奖励翻倍，并修复了若干问题。' },
  ]);
}

/** Adds rows to a table. Columns that a row leaves out get the empty values of data files. */
function fill(
  { columns, isKeyed, store }: TableClass & { readonly store: object },
  rows: readonly object[],
): void {
  const empty = Object.fromEntries(
    Object.entries(columns).map(([name, { kind }]) => [name, emptyCell(kind)]),
  );
  const [key = ''] = Object.keys(columns);
  for (const given of rows) {
    const row: Record<string, unknown> = { ...empty, ...given };
    if (isKeyed) (store as Dictionary<number, object>).add(row[key] as number, row);
    else (store as List<object>).add(row);
  }
}

function emptyCell(kind: CellKind): unknown {
  if (kind >= CellKind.String) return '';
  return kind === CellKind.List || kind === CellKind.Rewards ? new List() : 0;
}
