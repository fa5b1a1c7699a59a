import { button, card, itemCell, look, panel, rows, share, text } from '../../component';

const WIDTH = 620;
const INNER = WIDTH - 56;
const size = [share(2, INNER), 84] as const;

export default panel('heroRebornPutDownPanel', { title: '重 生', size: [WIDTH, 520] }, [
  text('whole', '全额', {
    top: 66,
    center: [0, undefined],
    size: [INNER, 40],
    fontSize: 30,
    color: look.gain,
  }),
  text('promise', '返还100%养成资源，武将等级重置为1级', {
    top: 110,
    center: [0, undefined],
    size: [INNER, 60],
    fontSize: 24,
    color: look.quiet,
  }),
  card('rewards', { top: 180, center: [0, undefined], size: [INNER, 190] }, [
    rows('rewardList', {
      cell: itemCell('reward', { side: 112, tappable: true }),
      horizontal: true,
      gap: 16,
      size: [INNER - 32, 130],
      justify: 'center',
    }),
  ]),
  button('putDownBtn', '直接下阵', { size, bottom: 32, left: 28 }),
  button('rebornBtn', '重生下阵', { size, bottom: 32, right: 28, kind: 'gold' }),
]);
