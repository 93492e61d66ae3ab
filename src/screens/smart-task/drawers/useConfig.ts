import { useState } from "react";

/** The settings of a drawer while they are edited. Of its lists, one is open at a time. */
export function useConfig<Config extends object>(initial: Config) {
  const [config, setConfig] = useState(initial);
  const [open, setOpen] = useState<keyof Config>();
  const change = (changed: Partial<Config>) => setConfig({ ...config, ...changed });
  /** For the list that sets one of them, a text. */
  const listOf = (name: keyof Config) => ({
    value: config[name] as string,
    onChange(value: string) {
      change({ [name]: value } as Partial<Config>);
      setOpen(undefined);
    },
    isOpen: open === name,
    onToggle: () => setOpen(open === name ? undefined : name),
  });
  return { config, change, listOf, closeList: () => setOpen(undefined) };
}
