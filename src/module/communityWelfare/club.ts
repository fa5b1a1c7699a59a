import { SDKMgr } from '#core/sdk/SDKMgr';

/** Shows or hides the host's own button into its club. The host draws it above the whole game. */
export function showClubButton(visible: boolean): void {
  SDKMgr.Ins.sdk.cmd({ type: 'updateGameClubButton', visible });
}

export function enterClub(): void {
  SDKMgr.Ins.sdk.cmd({ type: 'GameClub', subType: 'enter' });
}
