import { SDKMgr } from '#core/sdk/SDKMgr';

/** The host draws a button of its own above the game that leads into its club. */
export function showClubButton(visible: boolean): void {
  SDKMgr.Ins.sdk.cmd({ type: 'updateGameClubButton', visible });
}

export function enterClub(): void {
  SDKMgr.Ins.sdk.cmd({ type: 'GameClub', subType: 'enter' });
}
