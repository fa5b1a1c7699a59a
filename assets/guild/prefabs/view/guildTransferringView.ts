import { look, playerHead, text } from '../../../component';
import { question, ROOM } from '../../smallPanel';

export default question('guildTransferringView', '转 让', [
  playerHead('playerHead', { size: [110, 110] }),
  text('tipLb', '', { size: [ROOM, 76], fontSize: look.type.large, lineHeight: 36 }),
  text('transferHint', '(转让盟主后自动降为成员)', { size: [ROOM, 32], fontSize: 22, color: look.quiet }),
]);
