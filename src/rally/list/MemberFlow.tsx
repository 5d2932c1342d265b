/*
 * Runs the member sheet and whatever the user chose in it. A button does not act at once: it
 * stores a wish and hides the sheet, and only when the sheet reports that it has closed is the
 * wish carried out, as a route to the navigation screen or as the directions flow. The target of
 * the directions is kept in its own state, so it outlives the selection that the parent clears on
 * closing.
 */
import { useRouter } from "expo-router";
import { useRef, useState } from "react";
import { DirectionsFlow } from "@/directions/DirectionsFlow";
import { DIRECTIONS_CONFIGURED } from "@/directions/service/fetchRoute";
import type { DirectionsPerson } from "@/directions/sheet/DirectionsContent";
import { useT } from "@/i18n";
import { memberHereUntil, resolveFreshness } from "@/location/freshness/freshness";
import { positionTime, type RallyMember, type RallySnapshot } from "@/rally/core/records";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { nearbyPinsAround } from "./nearbyPins";
import { RallyMemberSheet } from "./RallyMemberSheet";
import { latLngOf } from "./rallyRows";

interface Props {
  rallyId: string;
  /** The selected member; null while no sheet is open. */
  uid: string | null;
  rally: RallySnapshot | null;
  /** Called after the closing animation of the member sheet. */
  onClose: () => void;
}

/** The member sheet, and the navigation or directions that follow it. */
export function MemberFlow({ rallyId, uid, rally, onClose }: Props) {
  const t = useT();
  const router = useRouter();
  // Hides the sheet while the uid is still set, so that the member's details stay filled in during
  // the closing animation.
  const [isHidden, setHidden] = useState(false);
  // A ref suffices, since the value is read once after closing and nothing is drawn from it.
  const wish = useRef<"navigate" | "directions" | null>(null);
  const [target, setTarget] = useState<DirectionsTarget | null>(null);
  // Shown if the member leaves the rally while the sheet is open.
  const [lastKnown, setLastKnown] = useState<{ uid: string; member: RallyMember } | null>(null);
  const current = uid === null ? undefined : rally?.members[uid];
  // Setting state while rendering makes React render again at once. The comparison by identity
  // ends this: in the second pass the stored member is the current one. Without it, the component
  // would render endlessly.
  if (uid !== null && current && current !== lastKnown?.member) {
    setLastKnown({ uid, member: current });
  }
  // The uid is compared so that a member remembered from an earlier selection never appears under
  // another one.
  const member = current ?? (lastKnown?.uid === uid ? lastKnown.member : null);
  // A rally that is not loaded does not count as left, nor does a uid whose member was never seen
  // here.
  const hasLeft = rally !== null && !current && member !== null;
  const position = uid === null || hasLeft ? undefined : rally?.positions[uid];

  // Null stands for a plain cancel, after which nothing follows.
  function hide(next: typeof wish.current) {
    wish.current = next;
    setHidden(true);
  }

  // The wish is cleared before anything else, so a later close cannot repeat it. The uid belongs
  // to the render this function was made in and stays usable after onClose, even if the parent
  // resets its selection there.
  function followUp() {
    const next = wish.current;
    wish.current = null;
    setHidden(false);
    onClose();
    if (uid === null) return;
    if (next === "navigate") {
      router.push({ pathname: "/navigate", params: { rallyId, memberUid: uid } });
    }
    // Directions need a place, so without a position the sheet just closes.
    if (next !== "directions" || !position) return;
    const at = positionTime(position);
    // Read once at this moment instead of subscribed to, since nothing on screen here depends on
    // these values.
    const { devRallyNormalIntervalMs, pins } = useAppStore.getState();
    const freshness = resolveFreshness(at, Date.now(), devRallyNormalIntervalMs);
    const place = latLngOf(position);
    const nearby = nearbyPinsAround(pins, place.latitude, place.longitude);
    // The directions flow takes a pin, so the member is given that shape. The uid serves as the
    // pin's id, from which the params below recover it as memberUid. Everything is a snapshot:
    // later positions do not move the target.
    setTarget({
      pin: {
        id: uid,
        name: member?.name || t("rally.memberFallback"),
        ...place,
        category: "person-hiking",
        photoUri: null,
        createdAt: at ?? Date.now(),
        unseen: false,
      },
      person: {
        avatarUri: member?.photo ?? null,
        avatarIcon: member?.icon ?? "user",
        dimmed: freshness.tier === "lastKnown",
        mayHaveLeft: memberHereUntil(at, position.accuracy) < Date.now(),
        accuracyM: position.accuracy,
      },
      nearbyPins: nearby.map(({ pin }) => pin),
    });
  }

  return (
    <>
      <RallyMemberSheet
        rallyId={rallyId}
        uid={uid}
        member={member}
        position={position}
        hasLeft={hasLeft}
        visible={uid !== null && !isHidden}
        onClose={followUp}
        onNavigate={() => hide("navigate")}
        onDirections={DIRECTIONS_CONFIGURED ? () => hide("directions") : undefined}
        onCancel={() => hide(null)}
      />
      <DirectionsFlow
        target={target?.pin ?? null}
        person={target?.person}
        nearbyPins={target?.nearbyPins}
        params={({ id }) => ({ rallyId, memberUid: id })}
        onClose={() => setTarget(null)}
      />
    </>
  );
}

interface DirectionsTarget {
  pin: Pin;
  person: DirectionsPerson;
  nearbyPins: Pin[];
}
