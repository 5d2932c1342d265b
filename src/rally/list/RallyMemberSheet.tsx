import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import type { RallyMember, RallyPosition } from "@/rally/core/records";
import { Button } from "@/ui/buttons/Button";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { MemberDetails } from "./MemberDetails";

interface Props {
  rallyId: string;
  uid: string | null;
  member: RallyMember | null;
  position: RallyPosition | undefined;
  /** Whether the member has left the rally since the sheet was opened. */
  hasLeft?: boolean;
  visible: boolean;
  /** Called after the closing animation, whatever closed the sheet. */
  onClose: () => void;
  onNavigate: () => void;
  /** Undefined in a build without a directions service. */
  onDirections: (() => void) | undefined;
  onCancel: () => void;
}

/** The sheet about one member. Its owner carries out the chosen action. */
export function RallyMemberSheet(props: Props) {
  const { rallyId, uid, member, position, hasLeft = false, visible } = props;
  const t = useT();
  const name = member?.name || t("rally.memberFallback");
  return (
    <BottomSheet
      visible={visible}
      onClose={props.onClose}
      accessibilityLabel={t("pinSheet.title", { name })}
    >
      {uid !== null && member && (
        <MemberDetails
          key={uid}
          {...{ rallyId, uid, member, name, position, hasLeft }}
          isAsking={visible && !hasLeft}
        >
          <View style={styles.buttons}>
            <Button
              title={t("pinSheet.navigate")}
              icon="arrow-up"
              scrollCancel
              disabled={!position}
              onPress={props.onNavigate}
            />
            {props.onDirections && (
              <Button
                variant="secondary"
                title={t("directions.getDirections")}
                icon="diamond-turn-right"
                scrollCancel
                disabled={!position}
                onPress={props.onDirections}
              />
            )}
          </View>
        </MemberDetails>
      )}
      <SheetCancel onPress={props.onCancel} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 12 } });
