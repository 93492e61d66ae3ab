/** What all drawers take that set up an action. */
export type ConfigPanelProps<Config> = {
  initialConfig?: Config;
  onSave: (config: Config) => void;
  onDelete?: () => void;
  /** Another action is to take this one's place; with the settings so far. */
  onSwitch: (config: Config) => void;
  onClose: () => void;
};
