import {
  button,
  card,
  clip,
  fullPanel,
  helpButton,
  INNER,
  look,
  picture,
  row,
  skin,
  smallEntrance,
  text,
} from '../../../component';

/** A condition that a guild has to meet, with a tick once it does. */
const condition = (place: number, icon: string) =>
  card(`condition_${place}`, { top: 334 + 86 * (place - 1), center: [0, undefined], size: [INNER, 74] }, [
    picture('mark', icon, { size: [42, 42], x: 44 - INNER / 2 }),
    text(`achieve_cond_lb_0${place}`, '', {
      left: 82,
      center: [undefined, 0] as never,
      size: [440, 40],
      align: 'left' as const,
    }),
    picture(`gou_cond_0${place}`, 'kit/tick', { size: [48, 48], x: INNER / 2 - 44, opacity: 0 }),
  ]);

const fact = (name: string, top: number, color: string = look.paper) =>
  skin(`${name}_pill`, 'pill', {
    left: 14,
    top,
    size: [174, 44],
    children: [text(name, '', { size: [150, 36], fontSize: 24, color })],
  });

export default fullPanel('guild_war_adv_notice_view', '联盟赛事', [
  skin('scene', 'stage', {
    top: 66,
    center: [0, undefined],
    size: [INNER, 210],
    children: [
      clip('land', { size: [INNER, 210], radius: 28 }, [
        picture('field', 'thing/war_field', { size: [740, 840], y: 30 }),
      ]),
      picture('crystal_l', 'thing/crystal_blue', { size: [120, 140], x: -130, y: -14 }),
      picture('crystal_r', 'thing/crystal_red', { size: [120, 140], x: 130, y: -14 }),
      picture('prize', 'icon/trophy', { size: [130, 130] }),
      fact('war_zone_lb', 14),
      fact('game_start_lb', 66),
      smallEntrance('peakedness_icon', '巅峰赛区', 'icon/crown', { right: 14, top: 14 }),
    ],
  }),
  text('conditions', '冠军联赛报名条件:', { left: 36, top: 290, size: [400, 36], align: 'left' }),
  condition(1, 'icon/busts-in-silhouette'),
  condition(2, 'icon/flexed-biceps'),
  condition(3, 'icon/fire'),
  card('next', { top: 604, center: [0, undefined], size: [INNER, 300] }, [
    row('phaseLine', { top: 44, center: [0, undefined], size: [INNER - 40, 40], gap: 4 }, [
      text('phase_name_lb'),
      text('matching_date_lb'),
    ]),
    text('phase_count_down_lb_01', '', {
      top: 96,
      center: [0, undefined],
      size: [540, 36],
      fontSize: 22,
      color: look.quiet,
    }),
    text('phase_count_down_lb_02', '', { top: 146, center: [0, undefined], size: [540, 100], fontSize: 72 }),
  ]),
  button('status_btn', '', { bottom: 36, center: [0, undefined], size: [400, 100], kind: 'gold' }),
  helpButton('help_btn'),
]);
