import { use } from '#engine/prefab/build';
import { GuildMateRow } from '#module/snow/items/GuildMateRow';
import { card, look, panel, text, wideList } from '../../../component';

const [WIDTH, HEIGHT] = [540, 72];
const head = { fontSize: 22, color: look.quiet } as const;

const mate = card('guildMate', { size: [WIDTH, HEIGHT], parts: [use(GuildMateRow)] }, [
  text('matePlace', '', { size: [60, 40], x: 40 - WIDTH / 2, fontSize: 28 }),
  text('mateName', '', { align: 'left', size: [280, 36], x: 84 - WIDTH / 2 }),
  text('mateValue', '', { size: [130, 36], x: WIDTH / 2 - 80, fontSize: 26 }),
]);

export default panel('ActView23GuildRankView', { size: [600, 880], title: '联盟成员' }, [
  text('nameTitle', '', { ...head, align: 'left', size: [280, 32], x: 84 - WIDTH / 2, top: 66 }),
  text('valueTitle', '', { ...head, size: [130, 32], x: WIDTH / 2 - 80, top: 66 }),
  wideList('mates', {
    size: [WIDTH, 700],
    top: 108,
    bottom: 32,
    cell: mate,
  }),
]);
