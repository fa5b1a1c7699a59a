import { HeroAttrItemComponent } from '#component/attr/HeroAttrItemComponent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { SummonerDestinyList } from '#module/summoner/components/SummonerDestinyList';
import { SummonerDestinyItem } from '#module/summoner/items/SummonerDestinyItem';
import {
  caption,
  costButton,
  fill,
  group,
  INNER,
  look,
  model,
  picture,
  resourceBar,
  skin,
  smallEntrance,
  text,
} from '../../../component';

const CELL_SIDE = 92;
const TEXT_Y = -62;

const gain = group('attrItem', { y: TEXT_Y, parts: [use(HeroAttrItemComponent)] }, [
  caption('attrName', '', { size: [150, 26], fontSize: 20 }),
  caption('attrValue', '', { size: [150, 26], y: -24, fontSize: 20 }),
]);

const station: NodeSpec = {
  name: 'station',
  size: [150, 180],
  parts: [use(SummonerDestinyItem)],
  children: [
    picture('selectImg', 'kit/glow_gold', { size: [230, 230], active: false }),
    skin('frame', 'cell_0', { size: [CELL_SIDE, CELL_SIDE] }),
    picture('skillIcon', '', { size: [62, 62] }),
    picture('attrIcon', '', { size: [56, 56] }),
    caption('skillName', '', { size: [150, 30], y: TEXT_Y, fontSize: 22 }),
    gain,
  ],
};

const line = skin('line', 'fight_bar', { size: [100, 10], anchor: [0, 0.5], opacity: 200 });

const lines = group('lines', { y: -44 });
const stations = group('stations', { y: -44 });
const path: NodeSpec = { name: 'path', size: [INNER, 900], anchor: [0.5, 1], children: [lines, stations] };

const content: NodeSpec = {
  name: 'content',
  // The size by which the page scrolls until it is laid out.
  size: [INNER - 12, 792],
  widget: { top: 6, right: 6, bottom: 6, left: 6 },
  parts: [
    use(Mask),
    use(ScrollView, { content: link(path) }),
    use(SummonerDestinyList, {
      itemContent: link(stations),
      pointContent: link(lines),
      item: new CellFactory(station),
      point: new CellFactory(line),
    }),
  ],
  children: [path],
};

export default group('summonerDestinySubView', { ...fill(), size: [INNER, 920] }, [
  skin('book', 'stage', { ...fill([0, 0, 116, 0]), children: [content] }),
  resourceBar('resourceBar', { top: 14, left: 30, size: [300, 52], justify: 'start' }),
  smallEntrance('allAttrBtn', '总属性', 'icon/bar-chart', { left: 8, bottom: 4 }),
  smallEntrance('setSkillBtn', '招式设置', 'icon/crossed-swords', { right: 8, bottom: 4 }),
  group('effectPlace', {}, [model('activeEffect', '', { active: false })]),
  costButton('activeBtn', '学 习', { kind: 'gold', size: [400, 100], bottom: 0, center: [0, undefined] }),
  text('allLearned', '已全部学会', {
    size: [500, 50],
    center: [0, undefined],
    bottom: 24,
    fontSize: 30,
    color: look.quiet,
    active: false,
  }),
]);
