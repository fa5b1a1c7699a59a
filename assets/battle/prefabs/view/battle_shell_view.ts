import { cover, group } from '../../../kit';
import { battleSlot } from '../../field';

export default cover('battle_shell_view', [
  battleSlot(),
  group('loading_layer', { top: 0, bottom: 0, left: 0, right: 0 }),
]);
