import * as kit from '#assets/kit/index';
import type { NodeSpec } from '#engine/prefab/build';
import { FillType } from '#engine/render/SpriteType';

/** The kit's smallest parts. The browser tests press, drag and type on them. */
export const basics: Record<string, () => NodeSpec['children']> = {
  buttons: () => [
    kit.button('gold', '升 级', { kind: 'gold', y: 460, x: -170 }),
    kit.button('blue', '升 10 级', { kind: 'blue', y: 460, x: 170 }),
    kit.button('coral', '拒 绝', { kind: 'coral', y: 350, x: -170 }),
    kit.button('green', '确 定', { kind: 'green', y: 350, x: 170 }),
    kit.button('purple', '召 唤', { kind: 'purple', y: 240, x: -170 }),
    kit.button('grey', '已领取', { kind: 'grey', y: 240, x: 170 }),
    kit.button('small', '前往', { kind: 'blue', small: true, y: 140, x: -240 }),
    kit.button('smallGold', '领取', { kind: 'gold', small: true, y: 140, x: -70 }),
    kit.button('smallIcon', '×10', { kind: 'green', small: true, icon: 'icon/scroll', y: 140, x: 100 }),
    kit.button('long', 'Claim all rewards of this week at once', { kind: 'gold', y: 40 }),
    kit.iconButton('round', 'kit/round', { y: -70, x: -200 }),
    kit.iconButton('close', 'kit/close', { y: -70, x: -80 }),
    kit.entrance('entrance', '福利', 'icon/wrapped-gift', { y: -70, x: 60 }),
    kit.entrance('entranceEn', 'Welfare and gifts', 'icon/calendar', { y: -70, x: 200 }),
    kit.text('taps', '0', { y: -180, fontSize: 32 }),
  ],
  texts: () => [
    kit.text('title', '第 18 章 · 风铃草原', { y: 470, fontSize: 36 }),
    kit.caption('caption', '旅行者小满 Lv.32 gjpqy', { y: 410, fontSize: 30 }),
    kit.text('moment', '恭喜获得', { y: 320, fontSize: 76, color: '#ffe14d', outline: 5, shadow: true }),
    kit.text('shrunk', '这一行文字太长了，放不进它的框里，所以会变小一些', { y: 240, size: [400, 40] }),
    kit.text(
      'wrapped',
      '勇敢的旅行者，欢迎来到这片大陆！Here English words and 中文 share a paragraph that breaks where it should.',
      {
        x: -260,
        y: 130,
        size: [520, 120],
        overflow: 'wrap',
        align: 'left',
      },
    ),
    kit.text('clamped', '只有一行的位置，后面的文字用省略号代替，不会超出', {
      y: 30,
      size: [360, 34],
      overflow: 'clamp',
    }),
    kit.richText(
      'rich',
      '<color=#4fb6a8>[世界]</color> <on click="onLink" param="7"><u>青柠</u></on>：刚抽到<color=#ef8a2c>传说英雄</color><img src="icon/party-popper" width=30 height=30 />，<outline color=#3a2616 width=2><color=#ffffff>开心</color></outline>！',
      { y: -50, maxWidth: 560 },
    ),
    kit.number('counter', { y: -140, fontSize: 48 }),
    kit.text('small', '小字 20 small print 0123456789', { y: -210, fontSize: 20, color: kit.look.quiet }),
  ],
  controls: () => [
    kit.progressBar('green', { y: 460, progress: 0.7, label: true }),
    kit.progressBar('gold', { y: 410, kind: 'gold', progress: 0.4 }),
    kit.progressBar('red', { y: 360, kind: 'red', progress: 0.05 }),
    kit.filled('ring', 'kit/ring', FillType.Radial, { y: 240, size: [140, 140] }),
    kit.checkBox('check', '今日不再提示', { y: 120, x: -260 }),
    kit.checkBox('radio', '单选', { y: 120, x: 60, round: true }),
    kit.onOff('switch', { y: 40, x: -200 }),
    kit.slider('slider', { y: 40, x: 80 }),
    kit.input('name', '输入名字', { y: -70, maxLength: 12 }),
  ],
  lists: () => [
    kit.list('long', {
      y: 210,
      size: [640, 560],
      gap: 12,
      cell: kit.card('row', { size: [620, 100] }, [
        kit.text('rowText', '', { x: -280, align: 'left' }),
        kit.button('rowButton', '前往', { small: true, kind: 'blue', x: 210 }),
      ]),
    }),
    kit.list('grid', {
      y: -250,
      size: [640, 300],
      gap: 14,
      cell: kit.skin('cell', 'cell_4', {
        size: [112, 112],
        children: [kit.caption('rowText', '', { y: -34, size: [104, 30], fontSize: 20 })],
      }),
    }),
    kit.list('none', {
      y: -500,
      size: [640, 170],
      cell: kit.card('row', { size: [600, 80] }),
      empty: '没有邮件',
    }),
  ],
  pictures: () => [
    kit.picture('scene', 'scene/meadow', { size: [640, 800], y: 100 }),
    ...[0, 1, 2, 3, 4, 5, 6, 7, 8].map((quality) =>
      kit.skin(`cell${quality}`, `cell_${quality as 1}`, {
        size: [100, 100],
        x: (quality % 5) * 112 - 224,
        y: quality < 5 ? 380 : 260,
      }),
    ),
    kit.picture('hero', 'shuzhi/hero_lion', { y: 100, x: -180, size: [120, 120] }),
    kit.picture('unknown', 'shuzhi/zzz_nobody_drew_this', { y: 100, size: [120, 120] }),
    kit.picture('greyed', 'icon/gem-stone', { y: 100, x: 180, size: [120, 120] }),
    kit.picture('tiled', 'kit/star_on', { y: -80 }),
    kit.clip('round', { x: -180, y: -180, size: [160, 160], radius: 80 }, [
      kit.picture('face', 'scene/autumn', { size: [400, 500] }),
    ]),
  ],
  models: () => [
    kit.picture('ground', 'scene/meadow', { size: [640, 900] }),
    kit.model('idle', 'model/lion/lion', { x: -200, y: 60, scale: 0.4, animation: 'daiji' }),
    kit.model('run', 'model/wolf/wolf', { x: 0, y: 60, scale: 0.4, animation: 'paobu' }),
    kit.model('attack', 'model/bear/bear', { x: 200, y: 60, scale: 0.4, animation: 'gongji' }),
    kit.model('beaten', 'model/owl/owl', { x: -200, y: -260, scale: 0.4, animation: 'siwang' }),
    kit.model('missing', 'resources/spine/newui/no_such_effect/no_such_effect', {
      x: 100,
      y: -260,
      animation: 'no_such_play',
    }),
  ],
};
