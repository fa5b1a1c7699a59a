import { samples } from '#framework/view/samples';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule } from './GuildModule';
import * as views from './views';

/** These screens close for guild members, so the store says that the player has no guild while one is open. */
const withoutGuild = (screen: string) => () => {
  const store = GuildModule.Ins;
  store.isJoinGuild = () => false;
  const onClose = (_: unknown, [name]: [string]) => {
    if (name !== screen) return;
    UIMgr.Ins.removeListener(UIEventType.Close, onClose);
    Reflect.deleteProperty(store, 'isJoinGuild');
    // Loads the members' data, which the store hasn't requested meanwhile.
    store.getGuildBaseInfo();
  };
  UIMgr.Ins.addListener(UIEventType.Close, onClose);
};

export default samples(views, {
  GuildTransferringView: () => GuildModule.Ins.memberList[1],
  GuildApplicationView: withoutGuild('GuildApplicationView'),
  GuildCreationView2: withoutGuild('GuildCreationView2'),
  GuildCreationView: withoutGuild('GuildCreationView'),
});
