import { samples } from '#framework/view/samples';
import { i18n } from '#runtime/i18n';
import { NoticeContentType } from './NoticeContentType';
import * as views from './views';

export default samples(views, {
  NoticeBoardPanel: () => ({ type: NoticeContentType.Age16 }),
  MaintainedTipsDialogView: () => ({ tipStr: i18n('正在维护中！！！') }),
  LoadingView: () => () => {},
});
