import { LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { ToggleGroup } from '#engine/ui/ToggleGroup';
import {
  button,
  caption,
  card,
  checkBox,
  GAP,
  group,
  hugPanel,
  INNER,
  look,
  picture,
  pressable,
  share,
  text,
} from '../../component';

const third = share(3);

const heading = (name: string, words: string) =>
  text(name, words, { size: [INNER - 40, 34], top: 12, center: [0, undefined], color: look.quiet });

/** A switch of ground, knob and word, which code sets and moves. */
const onOffButton = (name: string): NodeSpec =>
  group(name, { size: [150, 80], parts: pressable() }, [
    picture('ground', '', { size: [124, 56] }),
    picture('knob', 'kit/knob', { size: [50, 50] }),
    caption('word', '', { size: [52, 34], fontSize: 22 }),
  ]);

const sounds = [
  ['gp_music', '音乐'],
  ['gp_effect', '音效'],
  ['gp_shake', '震动'],
] as const;

/** Choices, two in a row, so that it is plain which label belongs to which ring. */
const choices = (name: string, words: readonly string[]): NodeSpec => {
  const width = INNER - 40;
  const boxes = words.map((word, i) =>
    checkBox(`${name}${i}`, word, { round: true, size: [share(2, width), 80] }),
  );
  const size = [width, 80 * Math.ceil(words.length / 2)] as const;
  const layout = { type: LayoutType.Grid, spacingX: GAP };
  const parts = [use(ToggleGroup)];
  return group(name, { size, layout, parts, bottom: 8, center: [0, undefined] }, boxes);
};

const half = (name: string, words: string) => button(name, words, { size: [share(2), 80], fontSize: 26 });

export default hugPanel('settingPanel', { width: 672, title: '设 置', top: 72, gap: 16 }, [
  card('gp_sound', { size: [INNER, 184] }, [
    heading('lb_sound', '声音设置'),
    ...sounds.flatMap(([name, words], i) => [
      text(`${name}Words`, words, { size: [150, 32], x: (i - 1) * third, y: 18 }),
      { ...onOffButton(name), x: (i - 1) * third, y: -40 },
    ]),
  ]),
  card('gp_power', { size: [INNER, 218] }, [
    heading('lb_power', '省电设置'),
    choices('toggleContainer', ['10分钟', '20分钟', '30分钟', '永不']),
  ]),
  card('gp_language', { size: [INNER, 138] }, [
    heading('lb_language', '语言'),
    choices('languages', ['中文', 'English']),
  ]),
  group(
    'gp_bottom_button',
    { size: [INNER, 80], layout: { type: LayoutType.Grid, spacingX: GAP, spacingY: GAP, fitContent: true } },
    [
      half('btn_userAgreement', '用户协议'),
      half('btn_privacyAgreement', '隐私政策'),
      half('btn_announcement', '公告'),
      half('btn_switchAccount', '切换账号'),
      half('btn_cancellation', '注销账号'),
    ],
  ),
  group('lb_privacyAgreement', { size: [INNER, 60], parts: pressable() }, [
    text('lb_ver1', '', { size: [INNER, 60], fontSize: 18, lineHeight: 26, color: look.quiet }),
  ]),
]);
