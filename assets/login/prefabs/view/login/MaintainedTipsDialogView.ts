import { button } from '../../../../kit';
import { dialog } from '../../../dialog';

export default dialog('MaintainedTipsDialogView', { name: 'lbWithImage' }, [
  button('btn_cancle', '取消', { kind: 'blue', bottom: 34, left: 34 }),
  button('btn_confirm', '确认', { kind: 'gold', bottom: 34, right: 34 }),
]);
