import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { SummonerTitleItem } from '#module/summoner/items/SummonerTitleItem';
import {
  button,
  costButton,
  fullPanel,
  iconButton,
  look,
  lookStage,
  picture,
  row,
  share,
  skin,
  smallEntrance,
  text,
  wideList,
} from '../../../component';

const [WIDTH, HEIGHT] = [share(2), 84];

const title: NodeSpec = {
  name: 'title',
  size: [WIDTH, HEIGHT],
  parts: [use(SummonerTitleItem), use(GameButton)],
  children: [
    skin('frame', 'cell_0', { size: [WIDTH, HEIGHT] }),
    picture('titleImg', '', { scale: 0.8 }),
    picture('dress', 'kit/tick', { size: [44, 44], x: WIDTH / 2 - 28, y: -20 }),
    skin('choose', 'select', { size: [WIDTH + 8, HEIGHT + 8], active: false }),
    picture('redImg', 'kit/dot', { x: WIDTH / 2 - 8, y: HEIGHT / 2 - 8, active: false }),
  ],
};

/** How long a title lasts, and how to get it. */
const facts = row('facts', { top: 650, center: [0, undefined], size: [608, 56], gap: 28 }, [
  row('timeGroup', { size: [0, 56], gap: 6, hugs: true }, [
    text('timeTitle', '到期时限:', { fontSize: 22, color: look.quiet }),
    text('timeNode', '永久', { fontSize: 22 }),
  ]),
  row('wayGroup', { size: [0, 56], gap: 6, hugs: true }, [
    text('wayTitle', '获取途径：', { fontSize: 22, color: look.quiet }),
    text('wayNode', '通过活动获取', { fontSize: 22 }),
    button('jumpNode', '前往》', { small: true, size: [110, 52], fontSize: 20 }),
  ]),
]);

export default fullPanel('summonerTitleView', '称 号', [
  ...lookStage({ heading: '团队属性加成' }),
  picture('indexIcon', '', { top: 84, center: [0, undefined], scale: 1.2 }),
  iconButton('preBtn', 'kit/arrow_left', { left: 44, top: 236 }),
  iconButton('nextBtn', 'kit/arrow_right', { right: 44, top: 236 }),
  smallEntrance('allAttrBtn', '总属性', 'icon/bar-chart', { top: 84, right: 44 }),
  facts,
  wideList('content', { cell: title, top: 706, bottom: 138, empty: '暂无数据' }),
  costButton('operateBtn', '激 活', { kind: 'gold', size: [400, 100], bottom: 32, center: [0, undefined] }),
]);
