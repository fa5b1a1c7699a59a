import { Account } from '#core/agent/Account';

/** Facts about the player for reports. Those that aren't known yet have neutral values. */
export interface ReportFacts {
  role_id: number;
  role_name: string;
  role_fightCap: number;
  /** The player's own level. */
  role_level: number;
  /** Undefined until the player has a summoner. */
  summonerLevel?: number;
  party_name: string;
  vip_level: number;
  money: number;
  rolePayTotal: number;
  /** The player's next section of the adventure. */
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

/** Adds the facts that a store knows about the player. */
export function addReportFacts(source: Source): void {
  sources.push(source);
}

export function reportFacts(): ReportFacts {
  return Object.assign({}, unknown, ...sources.map((source) => source()));
}

/** Level for reports: the summoner's, or the player's own until there is one. */
export function reportedLevel({ summonerLevel, role_level }: ReportFacts): number {
  return summonerLevel ?? role_level;
}

/** The role as plain texts. Its id is known from the login on, before the player's record arrives. */
export function roleTexts(): { role_id: string; role_name: string; role_level: string } {
  const facts = reportFacts();
  return {
    role_id: String(facts.role_id || Account.Ins.loginR?.role?.playerId || 0),
    role_name: facts.role_name,
    role_level: String(reportedLevel(facts)),
  };
}
