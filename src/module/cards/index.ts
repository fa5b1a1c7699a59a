import { REWARD_STATUS } from '#core/constant/gameCodes';
import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { DREAM_CARD } from '#rules/activities/cards';
import { isCardReady } from './cards';
import { ActView9, ActView31, ActView92_new, ActView94, ActView2009, ActView7087 } from './views';
import { weekDaysOf } from './weekCardRows';

const { WholeLifeCard, WholeLifeCard1092, MonthCard, MonthCard1009 } = ActivityType;
const moduleInfo = { noticeFunc: isCardReady };

RegisterActConfig(WholeLifeCard, { view: ActView92_new, moduleInfo });
const onPage = { host: WholeLifeCard };
RegisterActConfig(WholeLifeCard1092, { ...onPage, moduleInfo });
RegisterActConfig(MonthCard1009, { ...onPage, moduleInfo });
// A server may list this card at an entrance of its own, where its own page shows.
RegisterActConfig(MonthCard, { ...onPage, view: ActView9, moduleInfo });

// Without a red dot, because the gifts have a price. The page marks the levels whose gifts are left.
RegisterActConfig(ActivityType.VipPrivilege, { view: ActView94 });
// This card has a tab of its own beside the others.
RegisterActConfig(DREAM_CARD, { ...onPage, view: ActView2009, moduleInfo });

const weekInfo = {
  noticeFunc: (code: number) => weekDaysOf(code).some(({ status }) => status === REWARD_STATUS.AVAILABLE),
};
RegisterActConfig(ActivityType.WeekCard, { view: ActView31, moduleInfo: weekInfo });
RegisterActConfig(ActivityType.HalloweenWeekCard, { view: ActView7087, moduleInfo: weekInfo });
