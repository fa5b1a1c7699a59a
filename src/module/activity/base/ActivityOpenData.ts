/** What every screen of an activity is opened with: one screen may serve several codes. */
export interface ActivityOpenData {
  activityCode?: number;
}
