import { AgentMgr } from '#core/agent/AgentMgr';

/** What reports tell of the player. Before there is a player, the neutral values stand. */
export interface ReportFacts {
  role_id: number;
  role_name: string;
  role_fightCap: number;
  role_level: number;
  party_name: string;
  vip_level: number;
  money: number;
  rolePayTotal: number;
  roleMap: number;
}

const unknown: ReportFacts = {
  role_id: 0,
  role_name: '',
  role_fightCap: 0,
  role_level: 0,
  party_name: '',
  vip_level: 0,
  money: 0,
  rolePayTotal: 0,
  roleMap: 0,
};

type Source = () => Partial<ReportFacts>;
const sources: Source[] = [];

/** A store adds what it knows of the player. */
export function addReportFacts(source: Source): void {
  sources.push(source);
}

export function reportFacts(): ReportFacts {
  const role = AgentMgr.Ins.loginR?.role;
  const facts = { ...unknown, role_id: role?.playerId ?? 0 };
  for (const source of sources) Object.assign(facts, source());
  return facts;
}
