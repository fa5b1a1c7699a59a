import { samples } from '#framework/view/samples';
import { NoticeContentType } from './NoticeContentType';
import * as views from './views';

export default samples(views, {
  NoticeBoardPanel: () => ({ type: NoticeContentType.Age16 }),
  MaintainedTipsDialogView: () => ({ tipStr: '服务器正在维护，是否重新登录？' }),
  LoadingView: () => () => {},
});
