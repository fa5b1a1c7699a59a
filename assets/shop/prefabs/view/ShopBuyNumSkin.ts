import { chooser, costButton, group, hugPanel, itemCell, text } from '../../../component';

const counts = chooser('mult_opt_group', { x: 40 });
// Only one of the chooser's last two buttons shows at a time, so they share a place.
for (const child of counts.children ?? []) if (child && child.name === 'maxBtn') child.x = 130;

export default hugPanel('shopBuyNumView', { width: 608, top: 44 }, [
  text('lb_name', '', { size: [440, 42], fontSize: 32 }),
  itemCell('base_item', { side: 132, tappable: true }),
  group('counts', { size: [540, 80] }, [counts]),
  costButton('btn_buy', '兑换', { kind: 'gold', size: [320, 104] }),
]);
