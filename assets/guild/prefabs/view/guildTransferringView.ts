import { look, playerHead, text } from '../../../component';
import { CONTENT_WIDTH, question } from '../../smallPanel';

export default question('guildTransferringView', '转 让', [
  playerHead('playerHead', { size: [110, 110] }),
  text('tipLb', '', { size: [CONTENT_WIDTH, 76], fontSize: look.type.large, lineHeight: 36 }),
  text('transferHint', '(转让盟主后自动降为成员)', {
    size: [CONTENT_WIDTH, 32],
    fontSize: 22,
    color: look.quiet,
  }),
]);
