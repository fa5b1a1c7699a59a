import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { LoginAreaItem } from '#module/login/items/LoginAreaItem';
import { button, card, fill, list, panel, picture, text } from '../../../../kit';

const name = text('lb_name', '', { x: -200, size: [360, 40], align: 'left' });
const chosen = picture('chosen', 'kit/check_on', { x: 205, active: false });
const account: NodeSpec = {
  ...card('account', { size: [480, 84] }, [name, chosen]),
};

export default panel('userCenterView', { title: '切换账号', size: [580, 720] }, [
  list('accounts', {
    ...fill([84, 40, 140, 40]),
    gap: 12,
    cell: withParts(account, use(LoginAreaItem)),
  }),
  button('btn_new', '新账号', { kind: 'gold', bottom: 34, center: [0, undefined] }),
]);
