CREATE OR REPLACE PACKAGE BODY shop.billing AS
  vat CONSTANT NUMBER := 0.19;

  FUNCTION total(p_order IN NUMBER) RETURN NUMBER IS
    v_sum NUMBER;
  BEGIN
    SELECT SUM(l.price) INTO v_sum FROM order_lines l WHERE l.order_id = |;
    RETURN v_sum * (1 + vat);
  END total;

  PROCEDURE close_all IS
  BEGIN
    FOR o IN (SELECT id FROM orders) LOOP
      UPDATE orders SET amount = total(o.id) WHERE id = o.id;
    END LOOP;
  END close_all;
END billing;
/
