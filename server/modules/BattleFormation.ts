import * as BattleFormationProto from '#proxy/proto/BattleFormationProto';
import { handlers } from '../game/handlers';
import { allTeams, changeTeam, chooseTeam, fillFirstTeam } from '../game/heroes/numberedTeams';
import { enrich } from '../game/richPlayer';
// A rich player's stage and heroes have to be there first.
import './HangUpSystem';
import './Hero';

enrich(fillFirstTeam);

export default handlers(BattleFormationProto, {
  GetBattleFormationInfo: allTeams,
  ChooseBattleFormationTeam: (player, { moduleId, teamId }) => chooseTeam(player, moduleId, teamId),
  ModifyBattleFormationTeam: (player, { teamId, heroList }) => changeTeam(player, teamId, heroList),
});
