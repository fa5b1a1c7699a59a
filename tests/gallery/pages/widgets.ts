import * as kit from '#assets/component/index';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { HeroStage } from '#component/hero/HeroStage';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { CommonIconWithNumComponent } from '#component/ui/item/CommonIconWithNumComponent';
import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { CircleProgressBar } from '#framework/view/widget/CircleProgressBar';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { UnequalProgressBar } from '#framework/view/widget/UnequalProgressBar';
import { i18n } from '#runtime/i18n';
import { coins, fillList, fillTabs, gems, part, thing } from './fill';

/** Widgets for the game's own data, such as heroes and items. */
export const widgets: Record<string, () => NodeSpec['children']> = {
  hero: () => [
    kit.fullPanel('heroPanel', '培 养', [
      kit.heroStage({ top: 72 }, [
        kit.smallEntrance('skins', '衣柜', 'icon/kimono', { top: 8, right: 12 }),
        kit.smallEntrance('forms', '变身', 'icon/shooting-star', { bottom: 12, right: 12 }),
      ]),
      kit.tabBar('heroTabs', 4, { top: 496 }),
      kit.card('values', { top: 596, center: [0, undefined], size: [608, 112] }, [
        kit.rows('attrs', {
          size: [580, 96],
          cell: kit.attrRow('attr'),
          gap: [16, 2],
          grid: true,
          justify: 'center',
        }),
      ]),
      kit.rows('skills', {
        top: 714,
        center: [0, undefined],
        size: [608, 156],
        horizontal: true,
        justify: 'center',
        gap: 18,
        cell: kit.skillIcon('skill'),
      }),
      kit.rows('steps', {
        top: 876,
        center: [0, undefined],
        size: [560, 100],
        cell: kit.upgradeRow('step'),
        gap: 4,
      }),
      kit.costButton('btn_levelUp', '升10级', {
        kind: 'gold',
        size: [400, 100],
        bottom: 32,
        center: [0, undefined],
      }),
    ]),
  ],
  widgets: () => [
    kit.skin('ground', 'panel', { size: [700, 1240] }),
    ...['gold', 'blue', 'green', 'purple', 'coral', 'grey'].map((kind, i) =>
      kit.costButton(`cost_${kind}`, '升 级', {
        kind: kind as kit.ButtonKind,
        x: (i % 3) * 216 - 216,
        y: 530 - Math.floor(i / 3) * 104,
        size: [200, 92],
      }),
    ),
    kit.itemCell('cellFew', { x: -250, y: 300, side: 112, named: true }),
    kit.itemCell('cellMany', { x: -110, y: 300, side: 112, named: true }),
    kit.itemCell('cellHero', { x: 30, y: 300, side: 112, named: true }),
    kit.itemCell('cellEmpty', { x: 170, y: 300, side: 112, socket: true }),
    kit.itemCell('cellSmall', { x: 280, y: 300, side: 72 }),
    kit.valueBar('valueBar', { x: -170, y: 170 }),
    kit.sectionBar('sectionBar', { x: 170, y: 170 }),
    kit.valueBar('thinBar', { x: -170, y: 120, size: [300, 22], kind: 'blue' }),
    kit.ringBar('ringBar', { x: 0, y: 60 }),
    kit.timer('timer', { x: 170, y: 110 }),
    kit.tabBar('two', 2, { y: -40 }),
    kit.tabBar('five', 5, { y: -130 }),
    kit.chooser('chooser', { x: 0, y: -290 }),
    kit.button('smallButton', '全部属性', { small: true, x: 0, y: -210 }),
    kit.card('empty', { y: -460, size: [608, 220] }, [
      { ...kit.emptyView('没有邮件', { height: 220 }), active: true },
    ]),
  ],
  lines: () => [
    kit.skin('ground', 'panel', { size: [700, 1240] }),
    kit.rows('attrLines', { y: 470, size: [560, 140], cell: kit.attrLine('line'), gap: 4 }),
    kit.rows('changeLines', { y: 310, size: [560, 100], cell: kit.changeLine('line'), gap: 4 }),
    kit.iconNum('needed', { x: -160, y: 60 }),
    kit.iconNum('short', { x: 40, y: 60 }),
    kit.triesPill({ icon: 'tryIcon', count: 'tryCount', add: 'moreTries' }, { x: -210, y: -40 }),
    kit.clockPill('roundClock', '距离本期结束', { x: 60, y: -40 }),
    kit.lookButton('look', { x: 280, y: -40 }),
  ],
  entrances: () => [
    kit.backdrop('meadow', -40, [1600, 2000]),
    kit.resourceBar('purse', { top: 20, right: 20, upright: true }),
    kit.entrance('festival', '中秋佳节', 'icon/moon-cake', { x: -290, y: 400, scale: 0.8, clock: true }),
    kit.entrance('game', '小游戏', 'icon/video-game', { x: -190, y: 400, scale: 0.8 }),
    kit.entrance('gifts', '精彩福利', 'icon/wrapped-gift', { x: -60, y: 400 }),
    kit.card('shelf', { y: -400, size: [560, 104] }, [
      kit.row('shelfRow', { size: [560, 104], gap: 0 }, [
        kit.entrance('shop', '黑市', 'icon/shopping-cart', { form: 'shelf' }),
        kit.entrance('recruit', '招募', 'icon/scroll', { form: 'shelf' }),
        kit.entrance('toys', '玩具机', 'icon/teddy-bear', { form: 'shelf' }),
        kit.entrance('guild', '联盟', 'icon/shield', { form: 'shelf' }),
      ]),
    ]),
  ],
};

function fillHero(page: Node): void {
  part(page, 'heroStage', HeroStage).data = {
    model: 'model/lion/lion',
    name: '烈焰雄狮+3',
    quality: 6,
    stars: { starLevel: 5 },
    tag: '已上阵',
    power: 368_000,
  };
  fillTabs(page, 'heroTabs', [{ text: '培养' }, { text: '装备' }, { text: '升星' }, { text: '符文' }]);
  fillList(page, 'attrs', [
    { type: 1, value: 1_230_000, formatValue: true },
    { type: 2, value: 8_640_000, formatValue: true, addValue: 12_000 },
    { type: 3, value: 487_000 },
    { type: 501, value: 2680 },
  ]);
  fillList(page, 'skills', [
    { code: 1 },
    { code: 2 },
    { code: 1, showSkillType: false },
    { code: 2, unlock: false },
  ]);
  fillList(page, 'steps', [
    { name: i18n('等级上限'), leftAttr: 60, rightAttr: 80, showBackground: true },
    { name: i18n('攻击'), leftAttr: 12_300, rightAttr: 15_800, formatValue: true },
  ]);
  part(page, 'btn_levelUp', ColorCostBtnComponent).cost = coins(124_000);
}

function fillWidgets(page: Node): void {
  for (const [i, kind] of ['gold', 'blue', 'green', 'purple', 'coral', 'grey'].entries()) {
    part(page, `cost_${kind}`, ColorCostBtnComponent).cost = i % 2 ? gems(12_800_000) : coins(320);
  }
  part(page, 'cellFew', BaseItem).data = thing(0, 1);
  part(page, 'cellMany', BaseItem).data = thing(1, 15_000);
  part(page, 'cellHero', BaseItem).data = { type: 4, code: 40000001 };
  part(page, 'cellSmall', BaseItem).data = gems(320);
  part(page, 'valueBar', commonProgressBar).init(12, 40);
  part(page, 'thinBar', commonProgressBar).init(1, 400);
  const sections = part(page, 'sectionBar', UnequalProgressBar);
  sections.sections = [1, 10, 100];
  sections.curValue = 10;
  part(page, 'ringBar', CircleProgressBar).data = { maxValue: 3, curValue: 2 };
  part(page, 'timer', TimerComponent).startTimer(18_753);
  fillTabs(page, 'two', [{ text: '全部' }, { text: '每周任务' }]);
  fillTabs(
    page,
    'five',
    ['全部', '火流派', '水流派', '土流派', '风流派'].map((text) => ({ text })),
  );
}

function fillLines(page: Node): void {
  const arrow = 'kit/arrow_next';
  fillList(page, 'attrLines', [
    { type: 1, value: 123_000, nextValue: 158_000, arrow, stripe: 'kit/card' },
    { type: 501, value: 2680, nextValue: 3000, arrow },
    { type: 3, value: 487_000, maxTip: i18n('已满级') },
  ]);
  fillList(page, 'changeLines', [
    { name: i18n('等级上限'), curValue: 60, nextValue: 80 },
    { name: i18n('攻击'), curValue: '12%', nextValue: '15%' },
  ]);
  part(page, 'tryIcon', GameSprite).source = 'icon/admission-tickets';
  part(page, 'tryCount', Label).string = '7/10';
  part(page, 'roundClock', TimerComponent).startTimer(105_153);
  part(page, 'needed', CommonIconWithNumComponent).data = { typeCodeNum: [1, 1, 3], showHave: true };
  part(page, 'short', CommonIconWithNumComponent).data = {
    typeCodeNum: [1, 1, 9_000_000],
    showHave: true,
    showEnough: true,
    showBackground: true,
  };
}

export const liveWidgets: Record<string, (page: Node) => void> = {
  hero: fillHero,
  widgets: fillWidgets,
  lines: fillLines,
  entrances: (page) => {
    const pill = page.find('clockPill');
    if (pill) pill.active = true;
    part(page, 'clock', Label).string = '09:12:44';
    part(page, 'purse', ResourceBarComponent).setData({
      data: [
        [1, 1, true],
        [1, 2, true],
      ],
    });
  },
};
