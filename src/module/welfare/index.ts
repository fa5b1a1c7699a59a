import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { loginDays } from '#rules/activities/loginDays';
import { taskRounds } from '#rules/activities/taskRounds';
import { ActView10, ActView68 } from './views';

RegisterActConfig(Activity.MonthCommonTask, { view: ActView10, rule: taskRounds });
RegisterActConfig(Activity.DailyLogin, { view: ActView68, rule: loginDays });
