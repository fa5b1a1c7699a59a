import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { GuildDetail_Guild_S2C } from '#proxy/proto/GuildProto';
import type {
  GetGuildSkillInfoR_GuildSkill_S2C,
  LearnGuildSkillR_GuildSkill_S2C,
} from '#proxy/proto/GuildSkillProto';
import { GuildProxy } from '#proxy/proxy/GuildProxy';
import { GuildSkillProxy } from '#proxy/proxy/GuildSkillProxy';
import { GuildTranscriptProxy } from '#proxy/proxy/GuildTranscriptProxy';
import type { GuildModule } from './GuildModule';
import { GuildModuleEventType as Event } from './GuildModuleEventType';

/** Passes server messages to the guild store. After a fight, boss updates wait until the player has watched it. */
export function hearGuildServer(store: GuildModule, afterFight: (update: () => void) => void): void {
  hearGuild(store);
  hearSkills(store);
  hearBosses(store, afterFight);
}

function hearGuild(store: GuildModule): void {
  const proxy = GuildProxy.Ins;
  const parser = EntityDataParser.Ins;
  const takeDetail =
    (event: Event.SetNoticeRResponse | Event.ModifyRequireRResponse | Event.ChangeAvatarRResponse) =>
    (_: unknown, [{ guildDetail }]: [{ guildDetail?: GuildDetail_Guild_S2C }, unknown[]]) => {
      store.playerGuildDetail = guildDetail;
      store.dispatchEvent(event);
    };

  proxy.listen('GetPlayerGuildR', (_, [{ playerGuild, guildDetail }]) => {
    store.playerGuild = playerGuild;
    store.playerGuildDetail = guildDetail;
    store.dispatchEvent(Event.GetPlayerGuildRResponse);
  });
  proxy.listen('GetGuildListR', (_, [{ guildList }]) => {
    store.guildInfo = guildList;
    store.dispatchEvent(Event.GetGuildListRResponse);
  });
  proxy.listen('GetApplyGuildR', (_, [{ guildList }]) => {
    store.myselfApplicationList = guildList;
    store.dispatchEvent(Event.GetApplyGuildRResponse);
  });
  proxy.listen('SearchGuildR', (_, [reply]) => store.dispatchEvent(Event.SearchGuildRResponse, reply));
  proxy.listen('CreateGuildR', (_, [{ playerGuild, guildDetail, clientCost }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
    store.playerGuild = playerGuild;
    store.playerGuildDetail = guildDetail;
    store.dispatchEvent(Event.CreateGuildRResponse);
  });
  proxy.listen('GuildOperationR', (_, [reply, args]) => store.operationHandle(reply, args));
  proxy.listen('GuildUpdateP', (_, [push]) => store.guildUpdate(push));

  proxy.listen('GetMemberListR', (_, [{ memberList }]) => {
    store.memberList = memberList;
    store.dispatchEvent(Event.GetMemberListRResponse);
  });
  proxy.listen('GetApplyListR', (_, [{ applyList }]) => {
    store.applyList = applyList;
    store.dispatchEvent(Event.GetApplyListRResponse);
  });
  proxy.listen('GetGuildMemberListR', (_, [{ memberList }]) =>
    store.dispatchEvent(Event.GetGuildMemberListRResponse, [...memberList]),
  );
  proxy.listen('GuildDevoteR', (_, [{ playerGuild, clientReward }]) => {
    store.playerGuild = playerGuild;
    store.dispatchEvent(Event.GuildDevoteRResponse);
    parser.handleClientRewardAndCost(clientReward);
  });
  proxy.listen('GetDailyActNumRewardR', (_, [{ playerGuild, clientReward }]) => {
    parser.handleClientRewardAndCost(clientReward);
    store.playerGuild = playerGuild;
    store.dispatchEvent(Event.GetDailyActNumRewardRResponse);
  });

  proxy.listen('SetNoticeR', takeDetail(Event.SetNoticeRResponse));
  proxy.listen('ModifyRequireR', takeDetail(Event.ModifyRequireRResponse));
  proxy.listen('ChangeAvatarR', takeDetail(Event.ChangeAvatarRResponse));
  proxy.listen('ChangeNameR', (_, [{ guildDetail, clientCost }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
    store.playerGuildDetail = guildDetail;
    store.dispatchEvent(Event.ChangeNameRResponse);
  });

  proxy.listen('GetGuildActionLogLR', (_, [{ logL }]) => {
    if (!logL.length) return;
    store.logL = logL;
    store.dispatchEvent(Event.GuildLogUpdate);
  });
  proxy.listen('GuildActionLogP', (_, [{ log }]) => {
    if (log) store.logL = [...store.logL, log];
    store.dispatchEvent(Event.GuildLogUpdate);
  });
}

function hearSkills(store: GuildModule): void {
  const proxy = GuildSkillProxy.Ins;
  const take = ({
    skillList,
    resetNum,
  }: GetGuildSkillInfoR_GuildSkill_S2C | LearnGuildSkillR_GuildSkill_S2C) => {
    store.resetNum = resetNum;
    store.skillList = skillList;
  };
  proxy.listen('GetGuildSkillInfoR', (_, [reply]) => {
    take(reply);
    store.dispatchEvent(Event.GetGuildSkillInfoRResponse);
  });
  proxy.listen('LearnGuildSkillR', (_, [reply]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(undefined, reply.clientCost);
    take(reply);
    store.dispatchEvent(Event.LearnGuildSkillRResponse);
  });
  proxy.listen('ResetGuildSkillR', (_, [reply]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(reply.clientReward, reply.clientCost);
    take(reply);
    store.dispatchEvent(Event.ResetGuildSkillRResponse);
  });
}

function hearBosses(store: GuildModule, afterFight: (update: () => void) => void): void {
  const proxy = GuildTranscriptProxy.Ins;
  proxy.listen('GetGuildTranscriptInfoR', (_, [{ info }]) => {
    afterFight(() => {
      store.guildTranscriptInfo = info;
    });
  });
  proxy.listen('GetGuildTranscriptDetailInfoR', (_, [{ bossInfo }, [stage]]) =>
    store.takeBossInfo(stage as number | undefined, bossInfo),
  );
  proxy.listen('ChallengeGuildTranscriptR', (_, [{ info, clientReward, clientCost }]) => {
    // Added without being shown: the store shows the reward after the fight.
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward, clientCost, false);
    afterFight(() => {
      store.guildTranscriptInfo = info;
      store.dispatchEvent(Event.ChallengeGuildTranscriptRResponse, clientReward);
    });
  });
  proxy.listen('GuildTranscriptInfoP', (_, [{ info, bossInfo }]) => {
    afterFight(() => {
      store.guildTranscriptInfo = info;
      store.guildTranscriptBossInfo = bossInfo;
    });
  });
}
