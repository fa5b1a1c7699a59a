import { mailbox } from '../../component';

export default mailbox('mailMainPanel', '邮 件', '奖励和朋友的来信都会送到这里', '一键领读');
