import { mailbox } from '../../component';

export default mailbox('friendPetMailMainPanel', '记 录', '谁来抓过你，这里都会写信告诉你', '一键已读');
