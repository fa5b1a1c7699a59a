import * as BattleFormationProto from '#proxy/proto/BattleFormationProto';
import { enrich } from '../game/dev/richPlayer';
import { handlers } from '../game/handlers';
import { allTeams, changeTeam, chooseTeam, fillFirstTeam } from '../game/heroes/numberedTeams';
// Must be loaded first: players who start with everything need their stage and heroes here.
import './HangUpSystem';
import './Hero';

enrich(fillFirstTeam);

export default handlers(BattleFormationProto, {
  GetBattleFormationInfo: allTeams,
  ChooseBattleFormationTeam: (player, { moduleId, teamId }) => chooseTeam(player, moduleId, teamId),
  ModifyBattleFormationTeam: (player, { teamId, heroList }) => changeTeam(player, teamId, heroList),
});
