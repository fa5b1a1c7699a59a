import type { Node } from '#engine/scene/Node';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { RankEventType } from '#module/rank/RankEventType';
import { RankModule } from '#module/rank/RankModule';
import { RankingType } from '#proxy/proto/RankingProto';
import type { EventMap, EventSource } from '#runtime/Hearing';
import { i18n } from '#runtime/i18n';
import type { EventKey } from '#runtime/Listener';
import { GuildWarPeakednessView } from './views';

/** The server's error code for a zone that hasn't opened yet. */
const ZONE_CLOSED = 11545;
const PEAK_RANKING = RankingType.RankingTypeGuildWarScorePeak;

type Hear = <E extends EventMap<E>, K extends keyof E & EventKey>(
  source: EventSource<E>,
  event: K,
  handler: (...values: E[K]) => void,
) => void;

/** While the screen listens to events, a message tells if the strongest zone hasn't opened yet. */
export function tellClosedZone(hear: Hear): void {
  hear(RankModule.Ins, RankEventType.GetRankList, ({ rankType }, { err }) => {
    if (rankType === PEAK_RANKING && err === ZONE_CLOSED) PopMgr.Ins.show(i18n('该赛区尚未开启'));
  });
}

/** Opens the ranking of the strongest zone once the server has sent it. */
export function openPeakZone({ root }: { readonly root: Node }, isTooEarly: boolean): void {
  if (isTooEarly) {
    PopMgr.Ins.show(i18n('赛区尚未匹配'));
    return;
  }
  const isWanted = UIMgr.Ins.followTap(root);
  RankModule.Ins.getRankList(PEAK_RANKING, 0, 0, (reply) => {
    if (reply?.ranks && !reply.err && isWanted()) UIMgr.Ins.open(GuildWarPeakednessView, UILayerType.View);
  });
}
