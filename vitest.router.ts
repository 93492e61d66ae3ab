import { vi } from "vitest";

/** Where the app is; a test may set it. */
export const route = { segments: [] as string[], params: {} as Record<string, string>, isFocused: true };

/** Stands in for expo-router, which only Metro can load. What was called can be read from its functions. */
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
