import { above } from '#core/above';

/** What reports tell of the player. Before there is a player, the neutral values stand. */
export interface ReportFacts {
  role_id: number;
  role_name: string;
  role_fightCap: number;
  /** The player's own level. */
  role_level: number;
  /** Missing as long as there is no summoner. */
  summonerLevel?: number;
  party_name: string;
  vip_level: number;
  money: number;
  rolePayTotal: number;
  /** The section of the adventure that the player stands before. */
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
  return Object.assign({}, unknown, ...sources.map((source) => source()));
}

/** Reports count the summoner's level once there is one. */
export function reportedLevel({ summonerLevel, role_level }: ReportFacts): number {
  return summonerLevel ?? role_level;
}

/** The role as plain texts. Its id is known from the login on, before the player's record arrives. */
export function roleTexts(): { role_id: string; role_name: string; role_level: string } {
  const facts = reportFacts();
  return {
    role_id: String(facts.role_id || above.client().loginR?.role?.playerId || 0),
    role_name: facts.role_name,
    role_level: String(reportedLevel(facts)),
  };
}
