import { samples } from '#framework/view/samples';
import { GuildModule } from './GuildModule';
import * as views from './views';

export default samples(views, {
  GuildTransferringView: () => GuildModule.Ins.memberList[1],
});
