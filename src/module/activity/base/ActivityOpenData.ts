/** Parameters of every activity's screen. */
export interface ActivityOpenData {
  /** The activity to show, because one screen may serve several. */
  activityCode?: number;
  /** Code of the activity to show first, on a page that several share. */
  tab?: number;
}
