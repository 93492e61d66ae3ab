import { vi } from "vitest";

/** The current route. Tests may change it. */
export const route = { segments: [] as string[], params: {} as Record<string, string>, isFocused: true };

/** Replaces expo-router, which only Metro can load. Tests can see which of its functions were called. */
export const router = {
  push: vi.fn(),
  replace: vi.fn(),
  back: vi.fn(),
  dismissAll: vi.fn(),
  dismissTo: vi.fn(),
  canGoBack: () => true,
  canDismiss: () => true,
};
export const useSegments = () => route.segments;
export const useLocalSearchParams = () => route.params;
export const useIsFocused = () => route.isFocused;
