import { samples } from '#framework/view/samples';
import { UILayerType } from '#framework/view/UIEnums';
import { TaskViewType } from './TaskModuleEventType';
import * as views from './views';

export default samples(
  views,
  { TaskView: () => ({ task_view: TaskViewType.DailyTask }) },
  { TaskPopMsgView: UILayerType.PopTip },
);
