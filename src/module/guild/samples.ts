import { samples } from '#framework/view/samples';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule } from './GuildModule';
import * as views from './views';

/** Such a screen leads a member to his own guild. As long as it is open, nobody here seems to have one. */
const asStranger = (screen: string) => () => {
  const store = GuildModule.Ins;
  store.isJoinGuild = () => false;
  const onClose = (_: unknown, [name]: [string]) => {
    if (name !== screen) return;
    UIMgr.Ins.removeListener(UIEventType.Close, onClose);
    Reflect.deleteProperty(store, 'isJoinGuild');
    // What a member asks for, the store has left out meanwhile.
    store.getGuildBaseInfo();
  };
  UIMgr.Ins.addListener(UIEventType.Close, onClose);
};

export default samples(views, {
  GuildTransferringView: () => GuildModule.Ins.memberList[1],
  GuildApplicationView: asStranger('GuildApplicationView'),
  GuildCreationView2: asStranger('GuildCreationView2'),
  GuildCreationView: asStranger('GuildCreationView'),
});
