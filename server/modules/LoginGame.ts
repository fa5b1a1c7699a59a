import { GuideFlowLO } from '#config/table/guide';
import * as LoginGameProto from '#proxy/proto/LoginGameProto';
import { PushErrorP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { serverOf } from '../channel';
import { demand, ErrorCode } from '../ErrorCode';
import { prepareAbsence } from '../game/adventure/battles';
import { TIME_ZONE } from '../game/days';
import { command } from '../game/dev/commands';
import { enrich } from '../game/dev/richPlayer';
import { handlers } from '../game/handlers';
import { Player } from '../game/Player';
import { part } from '../game/part';
import { atLogin, loginInfo } from '../game/player/loginInfo';
import { inTurns } from '../game/world/index';

const guide = part('LoginGame', () => ({
  /** 1 for each finished part of the tutorial. `GUIDE_SKIP_ALL: true` skips all of it. */
  flows: {} as Record<string, 1 | true>,
}));

// Players who start with everything skip the tutorial.
enrich('LoginGame', (player) => {
  guide(player).flows.GUIDE_SKIP_ALL = true;
});

/** Resets a part of the tutorial, so that it is shown again. */
command('UnsetGuideInfo', (player, extra) => {
  const { flows } = guide(player);
  delete flows[extra.text('guide')];
  return { guide: JSON.stringify(flows) };
});

atLogin((player) => ({ guideInfo: { guide: JSON.stringify(guide(player).flows) } }));

export default handlers(
  LoginGameProto,
  {
    Ping: ({ world }) => ({ sysDt: world.now }),

    async GetLoginGameCommonInfo(player) {
      // The battles of a long absence take a while.
      await inTurns(player.world, prepareAbsence(player));
      return loginInfo(player);
    },

    SetGuideInfo(player, request) {
      const flow = GuideFlowLO.get(Number(request.guide));
      demand(flow);
      guide(player).flows[flow.id] = 1;
      return {};
    },
  },
  {
    async LoginGame(connection, { name, playerId, sessionkey }) {
      const { world } = connection;
      const found = world.accounts.resume(playerId, sessionkey);
      // Each login replaces the key of the last one. This client had no connection then, and missed that message.
      if (!found && sessionkey && world.accounts.owns(name, playerId)) {
        connection.push(Object.assign(new PushErrorP_PlayerInfo_S2C(), { err: ErrorCode.LoggedInElsewhere }));
      }
      demand(found && found.account.record.name === name, ErrorCode.BadToken);
      const { account, role } = found;
      await world.admit(new Player(world, account, role, account.record.session, connection));
      return {
        sysDt: world.now,
        timeZone: TIME_ZONE,
        serverOpenDt: serverOf(account, role)?.openDt,
        codeVersion: '1.0.0.0',
        configVersion: '1',
        isCreated: role.isNamed,
      };
    },
  },
);
