import * as LoginProto from '#proxy/proto/LoginProto';
import { sameSecret } from '../accounts/passwords';
import { gameServers, Health } from '../channel';
import { demand, ErrorCode } from '../ErrorCode';
import { handlers } from '../game/handlers';
import { GAME_PATH } from '../socket/paths';

export default handlers(
  LoginProto,
  {},
  {
    async Login({ world, host }, { username, token, clientPasswd, serverId }) {
      const { accounts, settings } = world;
      demand(sameSecret(clientPasswd, settings.clientPassword), ErrorCode.BadSignature);
      const account = accounts.byToken(token);
      demand(account && account.record.name === username, ErrorCode.BadToken);
      const server = gameServers.find(({ id }) => id === serverId);
      demand(server && server.health !== Health.Maintained, ErrorCode.WrongServer);
      const { role, isNew, session } = await accounts.enter(account, server.id);
      const url = `${host}${GAME_PATH}`;
      return {
        newRole: isNew,
        role: {
          playerId: role.id,
          name: role.name,
          sessionkey: session,
          gameUrl: url,
          sGameUrl: url,
          createDt: role.createDt,
        },
      };
    },
  },
);
