import { type PropsWithChildren, useRef, useState } from "react";
import { ActivityIndicator, type RefreshControlProps, View } from "react-native";

/** In pixels. A shorter movement is a tap or a scroll. */
const SLACK = 8;
/** In pixels. A list that is pulled down this far is refreshed. */
const REFRESH_DISTANCE = 64;

/**
 * Adds the pull-to-refresh gesture that Android's lists have, for finger and mouse. The list must be the only child.
 * React Native applies the list's style to this component, too, so set the position on a view around both.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  tintColor,
  style,
  children,
}: PropsWithChildren<RefreshControlProps>) {
  const pull = useRef<{ from: number; way: number }>(undefined);
  const [pulled, setPulled] = useState(0);
  const shown = refreshing ? REFRESH_DISTANCE : Math.min(pulled, REFRESH_DISTANCE);

  function start(list: Element | null, y = 0) {
    if (!refreshing && list?.scrollTop === 0) pull.current = { from: y + SLACK, way: 0 };
  }
  function move(y = 0) {
    if (!pull.current) return false;
    pull.current.way = Math.max(y - pull.current.from, 0);
    setPulled(pull.current.way);
    return pull.current.way > 0;
  }
  function end() {
    if (pull.current && pull.current.way >= REFRESH_DISTANCE) onRefresh?.();
    cancel();
  }
  function cancel() {
    pull.current = undefined;
    setPulled(0);
  }

  return (
    <View style={[style, { overflow: "hidden" }]}>
      <div
        style={{ display: "flex", flexDirection: "column", flex: 1, minHeight: 0, overscrollBehavior: "contain" }}
        onTouchStart={(event) => start(event.currentTarget.firstElementChild, event.touches[0]?.clientY)}
        onTouchMove={(event) => move(event.touches[0]?.clientY)}
        onTouchEnd={end}
        onTouchCancel={cancel}
        onPointerDown={({ pointerType, currentTarget, clientY }) =>
          pointerType === "mouse" && start(currentTarget.firstElementChild, clientY)
        }
        onPointerMove={({ pointerType, buttons, currentTarget, pointerId, clientY }) => {
          // With the pointer captured, releasing the mouse button does not click anything in the list.
          if (pointerType === "mouse" && buttons === 1 && move(clientY)) currentTarget.setPointerCapture(pointerId);
        }}
        onPointerUp={({ pointerType }) => pointerType === "mouse" && end()}
      >
        {children}
      </div>
      {shown > 0 && (
        <View style={{ position: "absolute", top: shown - 40, alignSelf: "center", opacity: shown / REFRESH_DISTANCE }}>
          <ActivityIndicator size="large" color={tintColor} animating={refreshing} hidesWhenStopped={false} />
        </View>
      )}
    </View>
  );
}
